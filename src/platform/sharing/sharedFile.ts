export interface SharedFile {
  uri: string;
  mimeType: string;
  /** Stands above the choice of apps, where the device shows a title there. */
  title: string;
}
