/**
 * Tells the browser the page's language, which decides on the glyphs and on the screen reader's
 * voice.
 */
export function setPageLanguage(language: string): void {
  document.documentElement.lang = language;
}
