export type CoachDetailPrimaryAction = 'book' | 'contact-for-price' | 'unavailable';

interface Bookable {
  requiresPriceConfirmation: boolean;
  hasAvailability: boolean;
}

/** Returns the action of the page's main button. Booking requires a confirmed price. */
export function resolveCoachDetailPrimaryAction({
  requiresPriceConfirmation,
  hasAvailability,
}: Bookable): CoachDetailPrimaryAction {
  if (requiresPriceConfirmation) return 'contact-for-price';
  return hasAvailability ? 'book' : 'unavailable';
}
