/*
 * Implements the file contract with expo-file-system. Each method builds a `File` or `Directory`
 * from the URI it is given, so nothing is remembered between calls. The URI alone does not always
 * say which of the two it names, so `info` and `remove` look at what exists.
 */
import { Directory, File, Paths } from 'expo-file-system';

import type { DeviceFiles } from './filesContract';

/** The phone's own file system. */
export const files: DeviceFiles = {
  cacheFolder: Paths.cache.uri,
  documentFolder: Paths.document.uri,

  async info(uri) {
    // A slash at the end marks a folder, so such a URI is not tried as a file.
    const file = uri.endsWith('/') ? undefined : new File(uri);
    if (file?.exists) return { isFolder: false, size: file.size };
    return new Directory(uri).exists ? { isFolder: true, size: 0 } : null;
  },

  async list(folder) {
    return new Directory(folder).list().map((entry) => {
      // A folder's URI ends with a slash, which leaves an empty last part; `findLast(Boolean)`
      // skips it, so ".../small/" gives "small".
      const { uri } = entry;
      return {
        // `entry.name` would parse the URI again, which is slow on a phone.
        name: decodeURIComponent(uri.split('/').findLast(Boolean) ?? ''),
        uri,
        isFolder: entry instanceof Directory,
        modifiedAt: entry instanceof File ? entry.lastModified : null,
      };
    });
  },

  readText: async (uri) => new File(uri).text(),

  async writeText(uri, text) {
    new File(uri).write(text);
  },

  async writeBase64(uri, base64) {
    new File(uri).write(base64, { encoding: 'base64' });
  },

  async move(from, to) {
    await new File(from).move(new File(to), { overwrite: true });
  },

  async createFolder(folder) {
    new Directory(folder).create({ intermediates: true, idempotent: true });
  },

  async remove(uri) {
    // If neither a folder nor a file exists, nothing is deleted and no error is thrown.
    const found = [new Directory(uri), new File(uri)].find((entry) => entry.exists);
    found?.delete();
  },

  async download(url, uri) {
    return (await File.downloadFileAsync(url, new File(uri), { idempotent: true })).size;
  },

  async upload({ uri, url, headers, onProgress, signal }) {
    const { status } = await new File(uri).upload(url, {
      httpMethod: 'PUT',
      headers,
      ...(signal && { signal }),
      ...(onProgress && {
        // Progress is a fraction from 0 to 1. Without a positive total there is nothing to divide
        // by, so that event is skipped.
        onProgress: ({ bytesSent, totalBytes }) => {
          if (totalBytes > 0) onProgress(Math.min(1, bytesSent / totalBytes));
        },
      }),
    });
    return status;
  },

  // The file's own URI serves for viewing here, so no address has to be made or released.
  viewableUri: async (uri) => uri,
};
