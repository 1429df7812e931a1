export interface SharedFile {
  uri: string;
  mimeType: string;
  /** The title of the share sheet, on devices that show one. */
  title: string;
}
