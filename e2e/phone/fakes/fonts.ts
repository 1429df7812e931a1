import type { Device } from '../device/Device';

export function fonts(device: Device) {
  device.expoModule('ExpoAsset', () => ({
    downloadAsync: async (name: string) => `file:///data/cache/${name}`,
  }));
  device.expoModule('ExpoFontLoader', () => {
    const loaded: string[] = [];
    return {
      getLoadedFonts: () => loaded,
      loadAsync: async (family: string) => void loaded.push(family),
    };
  });
}
