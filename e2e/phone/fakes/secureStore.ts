import type { Device } from '../device/Device';

export function secureStore(device: Device) {
  const stored = new Map<string, string>();
  device.expoModule('ExpoSecureStore', () => ({
    getValueWithKeyAsync: async (key: string) => stored.get(key) ?? null,
    setValueWithKeyAsync: async (text: string, key: string) => void stored.set(key, text),
    deleteValueWithKeyAsync: async (key: string) => void stored.delete(key),
  }));
  return { stored };
}
