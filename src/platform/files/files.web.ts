import type { DeviceFiles } from './filesContract';

/**
 * A file system for browsers, based on the page's cache storage: an entry's request stores the size
 * and time, and its response the bytes. A folder is an empty entry.
 */
const STORE_NAME = 'device-files';
const FILE_SCHEME = 'file:///';
/**
 * Cache keys must be http or https URLs, so file URIs are moved to this origin. The ending
 * ".invalid" is reserved and belongs to no real site.
 */
const STORE_ORIGIN = 'https://device-files.invalid/';
const SIZE_HEADER = 'x-size';
const MODIFIED_HEADER = 'x-modified-at';
const ROOTS = ['file:///cache/', 'file:///documents/'];

const isAvailable = 'caches' in globalThis;
const openStore = () => caches.open(STORE_NAME);

const isStored = (uri: string) => uri.startsWith(FILE_SCHEME);
const keyOf = (uri: string) => uri.replace(FILE_SCHEME, STORE_ORIGIN);
const uriOf = (entry: Request) => entry.url.replace(STORE_ORIGIN, FILE_SCHEME);
const asFolder = (uri: string) => (uri.endsWith('/') ? uri : `${uri}/`);
const parentOf = (uri: string) => uri.slice(0, uri.lastIndexOf('/', uri.length - 2) + 1);

/**
 * One object URL for each file while the page is open, so that a picture that is shown twice is
 * decoded once.
 */
const objectUrls = new Map<string, Promise<string>>();

/**
 * The URL may still be in the making, so it is revoked once it is ready; a failed read leaves
 * nothing to revoke. The map entry goes at once, so the next caller gets a new URL.
 */
function forgetObjectUrl(uri: string) {
  void objectUrls.get(uri)?.then(URL.revokeObjectURL, () => undefined);
  objectUrls.delete(uri);
}

/**
 * Looks up the stored request rather than the response, because its headers give the size and time
 * without reading the bytes.
 */
async function findEntry(uri: string): Promise<Request | undefined> {
  const store = await openStore();
  const [entry] = await store.keys(keyOf(uri));
  return entry;
}

/**
 * The roots exist without an entry, which is also where the recursion of `createFolder` ends.
 */
const folderExists = async (folder: string) =>
  ROOTS.includes(folder) || (await findEntry(folder)) !== undefined;

async function readBytes(uri: string): Promise<Blob> {
  // Picked files are "blob:" or "data:" URLs, which the browser can read directly.
  const response = isStored(uri) ? await (await openStore()).match(keyOf(uri)) : await fetch(uri);
  if (!response) throw new Error(`There is no file ${uri}`);
  return response.blob();
}

/**
 * Does not check the parent folder; `write` and `createFolder` see to that first. Wrapping text in
 * a blob makes `size` count bytes instead of characters.
 */
async function store(uri: string, bytes: BlobPart) {
  const body = bytes instanceof Blob ? bytes : new Blob([bytes]);
  const headers = { [SIZE_HEADER]: `${body.size}`, [MODIFIED_HEADER]: `${Date.now()}` };
  await (await openStore()).put(new Request(keyOf(uri), { headers }), new Response(body));
  // An object URL made earlier would go on showing the old bytes.
  forgetObjectUrl(uri);
}

async function write(uri: string, bytes: BlobPart) {
  if (!(await folderExists(parentOf(uri)))) throw new Error(`There is no folder for ${uri}`);
  await store(uri, bytes);
}

/**
 * Returns entries at any depth, without the folder itself. The folder needs its slash at the end,
 * or "small" would also match "smaller/".
 */
async function entriesBelow(folder: string): Promise<Request[]> {
  const keys = await (await openStore()).keys();
  return keys.filter(({ url }) => url.startsWith(keyOf(folder)) && url !== keyOf(folder));
}

export const files: DeviceFiles = {
  cacheFolder: isAvailable ? 'file:///cache/' : null,
  documentFolder: isAvailable ? 'file:///documents/' : null,

  async info(uri) {
    if (!isStored(uri)) {
      const picked = await readBytes(uri).catch(() => null);
      return picked && { isFolder: false, size: picked.size };
    }
    if (await folderExists(asFolder(uri))) return { isFolder: true, size: 0 };
    const entry = await findEntry(uri);
    return entry ? { isFolder: false, size: Number(entry.headers.get(SIZE_HEADER)) } : null;
  },

  async list(folder) {
    if (!(await folderExists(folder))) throw new Error(`There is no folder ${folder}`);
    const entries = await entriesBelow(folder);
    // Names are relative to the folder, and one that still contains a slash lies deeper. In
    // "pictures/", the entry "small/" becomes "small" and stays, while "small/a.txt" is dropped.
    return entries
      .map((entry) => ({
        name: uriOf(entry).slice(folder.length).replace(/\/$/, ''),
        uri: uriOf(entry),
        isFolder: entry.url.endsWith('/'),
        modifiedAt: Number(entry.headers.get(MODIFIED_HEADER)),
      }))
      .filter(({ name }) => !name.includes('/'));
  },

  readText: async (uri) => (await readBytes(uri)).text(),

  writeText: write,

  async writeBase64(uri, base64) {
    await write(
      uri,
      Uint8Array.from(atob(base64), (character) => character.charCodeAt(0)),
    );
  },

  async move(from, to) {
    // The copy is written before the source is removed, so a failed write leaves the source in
    // place. An existing target is replaced.
    await write(to, await readBytes(from));
    await files.remove(from);
  },

  async createFolder(folder) {
    if (await folderExists(folder)) return;
    await files.createFolder(parentOf(folder));
    await store(folder, '');
  },

  async remove(uri) {
    const cache = await openStore();
    const folder = asFolder(uri);
    // Finding the entries of a folder means going through all entries, which would be slow for each
    // file.
    const inside = (await folderExists(folder)) ? await entriesBelow(folder) : [];
    // The URI is deleted both as a file and as a folder, without finding out which it is. Deleting
    // a missing key does no harm, so removal can be repeated.
    const uris = [uri, folder, ...inside.map(uriOf)];
    uris.forEach(forgetObjectUrl);
    await Promise.all(uris.map((target) => cache.delete(keyOf(target))));
  },

  async download(url, uri) {
    const response = await fetch(url);
    // `fetch` rejects only when there is no usable response, not for a status such as 404. Without
    // this check, the error page would be stored as the file.
    if (!response.ok) throw new Error(`The download failed with status ${response.status}`);
    const bytes = await response.blob();
    await write(uri, bytes);
    return bytes.size;
  },

  async upload({ uri, url, headers, onProgress, signal }) {
    const body = await readBytes(uri);
    // `fetch` cannot report the progress of an upload.
    const request = new XMLHttpRequest();
    const cancel = () => request.abort();
    try {
      return await new Promise<number>((resolve, reject) => {
        request.open('PUT', url);
        for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
        request.upload.onprogress = ({ loaded, total }) => {
          if (total > 0) onProgress?.(Math.min(1, loaded / total));
        };
        // Any status counts as an answer, even 403, so the caller must check the returned number.
        request.onload = () => resolve(request.status);
        request.onerror = () => reject(new Error('The upload got no response'));
        request.onabort = () => reject(new Error('The upload was cancelled'));
        signal?.addEventListener('abort', cancel);
        // A signal that was aborted earlier, for example while the file was being read, sends no
        // further event, so it must be checked here before sending.
        if (signal?.aborted) reject(new Error('The upload was cancelled'));
        else request.send(body);
      });
    } finally {
      // The signal may outlive this upload and would otherwise keep the request in memory.
      signal?.removeEventListener('abort', cancel);
    }
  },

  async viewableUri(uri) {
    if (!isStored(uri)) return uri;
    let objectUrl = objectUrls.get(uri);
    if (!objectUrl) {
      objectUrl = readBytes(uri).then((bytes) => URL.createObjectURL(bytes));
      // The promise is stored before it settles, so calls made at the same time share one URL.
      objectUrls.set(uri, objectUrl);
      // A failed read is forgotten, so a later call can try again. The caller still gets the error
      // from the returned promise.
      objectUrl.catch(() => objectUrls.delete(uri));
    }
    return objectUrl;
  },
};
