import type { Device } from '../device/Device';

export function statusBar(device: Device) {
  let style = 'default';
  device.reactNativeModule('StatusBarManager', () => ({
    getConstants: () => ({ HEIGHT: device.display.statusBar, DEFAULT_BACKGROUND_COLOR: 0 }),
    setStyle: (wanted: string) => void (style = wanted),
    setColor: () => undefined,
    setHidden: () => undefined,
    setTranslucent: () => undefined,
  }));
  return { icons: () => (style === 'dark-content' ? 'dark' : 'white') };
}
