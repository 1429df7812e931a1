import type { Device } from '../device/Device';

export function secureStore(device: Device) {
  const stored = new Map<string, string>();
  let isKeyStoreBroken = false;
  device.expoModule('ExpoSecureStore', () => ({
    async getValueWithKeyAsync(key: string) {
      const text = stored.get(key) ?? null;
      if (text !== null && isKeyStoreBroken) throw new Error('Could not decrypt the value');
      return text;
    },
    setValueWithKeyAsync: async (text: string, key: string) => void stored.set(key, text),
    deleteValueWithKeyAsync: async (key: string) => void stored.delete(key),
  }));
  return {
    stored,
    /** On some phones, the system's key store fails for a while and then recovers. */
    breakKeyStore(isBroken: boolean) {
      isKeyStoreBroken = isBroken;
    },
  };
}
