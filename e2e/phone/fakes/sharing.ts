import type { Device } from '../device/Device';

/** The system's share sheet for files. It covers the app until the test calls `close`. */
export function sharing(device: Device) {
  /** The shared files, in order. */
  const shared: { text: string; mimeType?: string }[] = [];
  let close: (() => void) | undefined;

  device.expoModule('ExpoSharing', () => ({
    // Android's module lacks this method, and the library then assumes that sharing is available.
    isAvailableAsync: undefined,
    async shareAsync(uri: string, options: { mimeType?: string }) {
      if (close) throw new Error('Another file is being shared.');
      const file = device.files.get(uri);
      if (!file) throw new Error(`ENOENT: ${uri}`);
      shared.push({ ...options, text: file.bytes.toString() });
      await device.cover(() => new Promise<void>((resolve) => (close = resolve)));
      // Android does not report whether the user shared the file.
      return null;
    },
  }));

  return {
    shared,
    isOpen: () => close !== undefined,
    close() {
      if (!close) throw new Error('The share sheet is not open.');
      close();
      close = undefined;
    },
  };
}
