function regionOf(languageTag: string): string | null {
  try {
    return new Intl.Locale(languageTag).region ?? null;
  } catch {
    return null;
  }
}

/**
 * The web implementation. The package for it would also detect number formats in each language,
 * which delays the start of the app.
 */
export function preferredLocales() {
  return navigator.languages.map((languageTag) => ({
    languageTag,
    regionCode: regionOf(languageTag),
  }));
}
