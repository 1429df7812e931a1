import { callingCodeOfRegion } from '@/domain/phoneCountries';
import { preferredLocales } from '@/platform/device/deviceLocales';

/** The calling code with which an empty phone number begins: that of the phone's region. */
export function ownCallingCode(): string {
  return callingCodeOfRegion(preferredLocales()[0]?.regionCode) ?? '+86';
}
