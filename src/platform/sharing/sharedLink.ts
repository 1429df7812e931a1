export interface SharedLink {
  title: string;
  /** Names the address, too: not every app takes one by itself. */
  message: string;
  url: string;
}
