import { getLocales } from 'expo-localization';

interface DeviceLocale {
  /** For example "zh-Hant-TW". */
  languageTag: string;
  /** Two letters, for example "TW"; null if a browser does not know it. */
  regionCode: string | null;
}

/** The user's preferred languages, the most preferred first. */
export function preferredLocales(): DeviceLocale[] {
  return getLocales().map(({ languageTag, regionCode }) => ({ languageTag, regionCode }));
}
