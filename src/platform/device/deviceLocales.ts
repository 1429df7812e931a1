import { getLocales } from 'expo-localization';

interface DeviceLocale {
  /** Such as "zh-Hant-TW". */
  languageTag: string;
  /** Two letters, such as "TW"; a browser may not know it. */
  regionCode: string | null;
}

/** The languages that the device's owner prefers, the most wanted first. */
export function preferredLocales(): DeviceLocale[] {
  return getLocales().map(({ languageTag, regionCode }) => ({ languageTag, regionCode }));
}
