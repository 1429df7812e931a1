import type { Device } from '../device/Device';

type Done = (error?: null, result?: unknown) => void;

export function asyncStorage(device: Device) {
  const stored = new Map<string, string>();
  device.reactNativeModule('RNCAsyncStorage', (app) => ({
    multiGet(keys: string[], done: Done) {
      app.callBack(
        done,
        null,
        keys.map((key) => [key, stored.get(key) ?? null]),
      );
    },
    multiSet(pairs: [string, string][], done: Done) {
      for (const [key, text] of pairs) stored.set(key, text);
      app.callBack(done);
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
