import type { Device } from '../device/Device';

export function splashScreen(device: Device) {
  device.expoModule('ExpoSplashScreen', () => ({
    setOptions: () => undefined,
    preventAutoHideAsync: async () => true,
    hide: () => undefined,
  }));
}
