/** Tells the browser what the page is written in, for its choice of glyphs and of a voice. */
export function setPageLanguage(language: string): void {
  document.documentElement.lang = language;
}
