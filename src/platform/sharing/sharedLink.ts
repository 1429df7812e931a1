export interface SharedLink {
  title: string;
  /** Must contain the URL, too, because some apps accept only a text. */
  message: string;
  url: string;
}
