export type CoachDetailPrimaryAction = 'book' | 'contact-for-price' | 'unavailable';

interface Bookable {
  requiresPriceConfirmation: boolean;
  hasAvailability: boolean;
}

/** What the page's main button does: nobody books before the price is known. */
export function resolveCoachDetailPrimaryAction({
  requiresPriceConfirmation,
  hasAvailability,
}: Bookable): CoachDetailPrimaryAction {
  if (requiresPriceConfirmation) return 'contact-for-price';
  return hasAvailability ? 'book' : 'unavailable';
}
