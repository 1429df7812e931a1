/** Only needed in a browser. */
export function setPageLanguage(_language: string): void {}
