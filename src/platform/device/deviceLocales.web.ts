function regionOf(languageTag: string): string | null {
  try {
    return new Intl.Locale(languageTag).region ?? null;
  } catch {
    return null;
  }
}

/**
 * As on the phone. The package for it would also format numbers in each language to learn what
 * nobody here asks for, which holds up the start of the app.
 */
export function preferredLocales() {
  return navigator.languages.map((languageTag) => ({
    languageTag,
    regionCode: regionOf(languageTag),
  }));
}
