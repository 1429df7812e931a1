interface FileInfo {
  isFolder: boolean;
  /** In bytes; 0 for a folder. */
  size: number;
}

interface ListedFile {
  name: string;
  uri: string;
  isFolder: boolean;
  /** Milliseconds since the epoch; null where the device does not say. */
  modifiedAt: number | null;
}

interface FileUpload {
  /** The file whose bytes become the whole body; one from a picker will do. */
  uri: string;
  url: string;
  headers: Record<string, string>;
  /** Told the share sent so far, 0 to 1. */
  onProgress?: (share: number) => void;
  /** Cancels the upload, which then fails. */
  signal?: AbortSignal;
}

/**
 * The device's files. Names are URIs; a folder's ends in "/". Files are written, moved and
 * downloaded into folders that exist.
 */
export interface DeviceFiles {
  /** Where the system may delete files when it needs the room; null where there is no such place. */
  cacheFolder: string | null;
  /** Where files stay as long as the app does. */
  documentFolder: string | null;
  /** Null when nothing is there. */
  info: (uri: string) => Promise<FileInfo | null>;
  list: (folder: string) => Promise<ListedFile[]>;
  readText: (uri: string) => Promise<string>;
  writeText: (uri: string, text: string) => Promise<void>;
  /** Writes the bytes that the Base64 text stands for. */
  writeBase64: (uri: string, base64: string) => Promise<void>;
  /** Puts a file in another one's place, or where none was. */
  move: (from: string, to: string) => Promise<void>;
  /** Creates the folder and those it lies in, unless it exists. */
  createFolder: (folder: string) => Promise<void>;
  /** Deletes a file, or a folder with all it holds; does nothing when it is missing. */
  remove: (uri: string) => Promise<void>;
  /**
   * Gives the size in bytes; fails on a status that is no success. One that breaks off can leave a
   * torn file: download what is to be kept under a name of its own and move it into place.
   */
  download: (url: string, uri: string) => Promise<number>;
  /** PUTs a file and gives the answer's status, whatever it is; fails when there was no answer. */
  upload: (upload: FileUpload) => Promise<number>;
  /** What an image or video view can load in place of a file's URI. */
  viewableUri: (uri: string) => Promise<string>;
}
