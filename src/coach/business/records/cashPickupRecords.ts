import { type Fields, recordsOf, textOf } from '@/domain/fields';
import type { Locale } from '@/i18n/locales';

export interface CashPickupLocation {
  id: string;
  name: Record<Locale, string>;
  address: Record<Locale, string>;
  timezone: string;
}

export interface CashPickupSlot {
  id: string;
  locationId: string;
  startsAt: string;
}

export interface CashPickupOptions {
  locations: CashPickupLocation[];
  slots: CashPickupSlot[];
}

function inEachLanguage(location: Fields, field: 'name' | 'address'): Record<Locale, string> {
  const en = textOf(location[`${field}_en`]);
  return {
    en,
    'zh-CN': textOf(location[`${field}_zh_cn`]) || en,
    'zh-TW': textOf(location[`${field}_zh_tw`]) || en,
  };
}

/** Fails without a list of times, which must not be mistaken for an empty one. */
export function readCashPickupOptions({ locations, slots }: Fields): CashPickupOptions | undefined {
  if (!Array.isArray(slots)) return undefined;
  return {
    locations: recordsOf(locations).map((location) => ({
      id: textOf(location.id),
      name: inEachLanguage(location, 'name'),
      address: inEachLanguage(location, 'address'),
      timezone: textOf(location.timezone) || 'Asia/Tokyo',
    })),
    slots: recordsOf(slots).map((slot) => ({
      id: textOf(slot.id),
      locationId: textOf(slot.locationId),
      startsAt: textOf(slot.startsAt),
    })),
  };
}
