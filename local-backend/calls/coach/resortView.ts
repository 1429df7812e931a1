/*
 * Shapes a coach's resorts for API responses, pairing each resort's id with a view that adds the
 * country code computed by `countryCodeOf`.
 */
import type { Coach } from '../../data/coaches/coach';
import { countryCodeOf, type Resort } from '../../data/resorts';

/** A resort as the API returns it to coaches. */
export function resortView(resort: Resort) {
  const { id, name_en, name_zh_cn, name_zh_tw, timezone } = resort;
  return { id, country_code: countryCodeOf(resort), name_en, name_zh_cn, name_zh_tw, timezone };
}

export const resortItemsOf = ({ resorts }: Coach) =>
  resorts.map((resort) => ({ resort_id: resort.id, resorts: resortView(resort) }));
