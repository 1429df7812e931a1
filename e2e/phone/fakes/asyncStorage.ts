import type { Device } from '../device/Device';

type Done = (error?: { message: string } | null, result?: unknown) => void;

const MB = 1024 * 1024;
/** The library's default. The build raises it, but the app should not need that. */
const STORE_SIZE = 6 * MB;
/** Android reads a table through a window of this size, and cannot read a longer text again. */
const MAX_READABLE = 2 * MB;

export function asyncStorage(device: Device) {
  const stored = new Map<string, string>();
  const size = () => [...stored].reduce((sum, entry) => sum + Buffer.byteLength(entry.join('')), 0);

  device.reactNativeModule('RNCAsyncStorage', (app) => ({
    multiGet(keys: string[], done: Done) {
      const pairs = keys.map((key) => [key, stored.get(key) ?? null]);
      const isTooLong = pairs.some(([, text]) => Buffer.byteLength(text ?? '') > MAX_READABLE);
      if (isTooLong) app.callBack(done, { message: 'Row too big to fit into CursorWindow' }, null);
      else app.callBack(done, null, pairs);
    },
    multiSet(pairs: [string, string][], done: Done) {
      const before = pairs.map(([key]) => [key, stored.get(key)] as const);
      for (const [key, text] of pairs) stored.set(key, text);
      if (size() <= STORE_SIZE) return app.callBack(done);
      for (const [key, text] of before) {
        if (text === undefined) stored.delete(key);
        else stored.set(key, text);
      }
      app.callBack(done, { message: 'database or disk is full (code 13 SQLITE_FULL)' });
    },
    multiRemove(keys: string[], done: Done) {
      for (const key of keys) stored.delete(key);
      app.callBack(done);
    },
    getAllKeys: (done: Done) => app.callBack(done, null, [...stored.keys()]),
  }));
  device.lacks('reactNative', 'PlatformLocalStorage', 'RNC_AsyncSQLiteDBStoragePassThru');
  device.lacks('reactNative', 'RNC_AsyncSQLiteDBStorage');
  return { stored };
}
