/** Nothing to do on a phone; see the browser twin. */
export function setPageLanguage(_language: string): void {}
