import type { Device } from '../device/Device';

export function linking(device: Device) {
  /** The URLs that the app has opened in other apps. */
  const opened: string[] = [];
  device.reactNativeModule('IntentAndroid', () => ({
    getInitialURL: async () => device.launchLink,
    canOpenURL: async (url: string) => url.startsWith('https://'),
    async openURL(url: string) {
      opened.push(url);
      device.setInFront(false);
    },
    openSettings: async () => device.setInFront(false),
  }));
  device.on('link', (url) => device.app?.emit('url', { url }));
  return { opened };
}
