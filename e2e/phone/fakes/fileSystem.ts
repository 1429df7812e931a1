import type { Device } from '../device/Device';
import { SharedObject } from '../device/SharedObject';

interface Upload {
  httpMethod: string;
  headers?: Record<string, string>;
}

export const CACHE_FOLDER = 'file:///data/cache/';
const DOCUMENT_FOLDER = 'file:///data/files/';

const parentOf = (uri: string) => uri.replace(/[^/]+\/?$/, '');

/** The file system, stored in `device.files`. As on Android, only `async` calls do not block the app. */
export function fileSystem(device: Device) {
  const { files, network } = device;
  const folders = new Set([CACHE_FOLDER, DOCUMENT_FOLDER]);
  const uris = new WeakMap<object, string>();
  const uriOf = (entry: object) => uris.get(entry) ?? '';

  /** Other libraries write files into folders that were never created here. */
  const isFolder = (uri: string) =>
    folders.has(uri) || [...files.keys()].some((file) => file.startsWith(uri));

  function read(file: object): Buffer {
    const found = files.get(uriOf(file));
    if (!found) throw new Error(`ENOENT: ${uriOf(file)}`);
    return found.bytes;
  }

  function write(file: object, bytes: Buffer): void {
    if (!folders.has(parentOf(uriOf(file)))) throw new Error(`ENOENT: ${uriOf(file)}`);
    device.writeFile(uriOf(file), bytes);
  }

  device.expoModule('FileSystem', () => ({
    cacheDirectory: CACHE_FOLDER,
    documentDirectory: DOCUMENT_FOLDER,

    async downloadFileAsync(url: string, file: object) {
      const { status, body } = await network.send({ url });
      if (status >= 300) throw new Error(`Unable to download a file: status ${status}`);
      write(file, body);
      return uriOf(file);
    },

    FileSystemFile: class extends SharedObject {
      constructor(uri: string) {
        super();
        uris.set(this, uri.replace(/\/$/, ''));
      }
      get uri() {
        return uriOf(this);
      }
      get exists() {
        return files.has(uriOf(this));
      }
      get size() {
        return files.get(uriOf(this))?.bytes.length ?? null;
      }
      get lastModified() {
        return files.get(uriOf(this))?.modifiedAt ?? null;
      }
      validatePath() {}
      write(text: string, options?: { encoding?: 'base64' }) {
        write(this, Buffer.from(text, options?.encoding));
      }
      delete() {
        read(this);
        files.delete(uriOf(this));
      }
      async text() {
        return read(this).toString();
      }
      async base64() {
        return read(this).toString('base64');
      }
      async move(target: object) {
        write(target, read(this));
        files.delete(uriOf(this));
        uris.set(this, uriOf(target));
      }
    },

    FileSystemDirectory: class extends SharedObject {
      constructor(uri: string) {
        super();
        uris.set(this, uri.replace(/\/?$/, '/'));
      }
      get uri() {
        return uriOf(this);
      }
      get exists() {
        return isFolder(uriOf(this));
      }
      validatePath() {}
      create() {
        for (let uri = uriOf(this); !folders.has(uri); uri = parentOf(uri)) folders.add(uri);
      }
      delete() {
        for (const entries of [files, folders]) {
          for (const uri of entries.keys()) if (uri.startsWith(uriOf(this))) entries.delete(uri);
        }
      }
      listAsRecords() {
        if (!isFolder(uriOf(this))) throw new Error(`ENOENT: ${uriOf(this)}`);
        const inside = [...folders, ...files.keys()].filter((uri) => parentOf(uri) === uriOf(this));
        return inside.map((uri) => ({ uri, isDirectory: folders.has(uri) }));
      }
    },

    FileSystemUploadTask: class extends SharedObject {
      private readonly canceling = new AbortController();
      async start(url: string, file: object, { httpMethod: method, headers = {} }: Upload) {
        const { signal } = this.canceling;
        const body = read(file);
        const request = { url, method, headers: Object.entries(headers), body, signal };
        const response = await network.send(request);
        return { status: response.status, headers: {}, body: response.body.toString() };
      }
      cancel() {
        this.canceling.abort();
      }
    },
  }));
}
