import type { Device } from '../device/Device';

export function linking(device: Device) {
  /** The URLs that the app has opened in other apps. */
  const opened: string[] = [];
  /** The phone has a browser, but no mail app. */
  const canOpen = (url: string) => url.startsWith('https://');
  device.reactNativeModule('IntentAndroid', () => ({
    getInitialURL: async () => device.launchLink,
    canOpenURL: async (url: string) => canOpen(url),
    async openURL(url: string) {
      if (!canOpen(url)) throw new Error(`Could not open URL '${url}': No Activity found`);
      opened.push(url);
      device.setInFront(false);
    },
    openSettings: async () => device.setInFront(false),
  }));
  device.on('link', (url) => device.app?.emit('url', { url }));
  return { opened };
}
