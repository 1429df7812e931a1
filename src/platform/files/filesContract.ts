interface FileInfo {
  isFolder: boolean;
  /** In bytes; 0 for a folder. */
  size: number;
}

interface ListedFile {
  name: string;
  uri: string;
  isFolder: boolean;
  /** Milliseconds since the epoch; null if the device does not report it. */
  modifiedAt: number | null;
}

interface FileUpload {
  /** The file to send as the whole body; it may come from a picker. */
  uri: string;
  url: string;
  headers: Record<string, string>;
  /** Called with the share that has been sent, from 0 to 1. */
  onProgress?: (share: number) => void;
  /** Cancels the upload, which then rejects. */
  signal?: AbortSignal;
}

/**
 * The device's files, identified by their URIs; those of folders end with "/". Files can only be
 * written, moved and downloaded into existing folders.
 */
export interface DeviceFiles {
  /** A folder whose files the system may delete when it needs space; null if there is none. */
  cacheFolder: string | null;
  /** A folder whose files stay until the app is uninstalled. */
  documentFolder: string | null;
  /** Returns null if nothing exists there. */
  info: (uri: string) => Promise<FileInfo | null>;
  list: (folder: string) => Promise<ListedFile[]>;
  readText: (uri: string) => Promise<string>;
  writeText: (uri: string, text: string) => Promise<void>;
  /** Decodes the Base64 text and writes the bytes. */
  writeBase64: (uri: string, base64: string) => Promise<void>;
  /** Moves a file, replacing an existing one. */
  move: (from: string, to: string) => Promise<void>;
  /** Creates the folder and its parents, unless they exist. */
  createFolder: (folder: string) => Promise<void>;
  /** Deletes a file, or a folder with its contents; does nothing if it is missing. */
  remove: (uri: string) => Promise<void>;
  /**
   * Returns the size in bytes, and rejects on an error status. An interrupted download can leave an
   * incomplete file, so download a file that is kept under a temporary name and then move it.
   */
  download: (url: string, uri: string) => Promise<number>;
  /**
   * Sends a file with PUT and returns the response's status, whatever it is. Rejects if there was
   * no response.
   */
  upload: (upload: FileUpload) => Promise<number>;
  /** Returns a URI of the file that image and video views can load. */
  viewableUri: (uri: string) => Promise<string>;
}
