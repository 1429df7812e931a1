import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import type { Translate } from '@/i18n/I18nProvider';
import { isNetworkError } from '@/runtime/network/networkFailure';

const TEXTS = new Map<string, MessageKey>([
  ['COACH_PRICING_REQUIRED', 'booking.pricingMissing'],
  ['MIN_BOOKING_HOURS', 'booking.minBookingError'],
  ['INVALID_RIDER_COUNTS', 'booking.riderCountsInvalid'],
  ['INVALID_CONTACT_DETAILS', 'booking.contactDetailsInvalid'],
  ['RISK_NOTICE_REQUIRED', 'booking.riskRequired'],
  ['CONSENT_VERSION_REQUIRED', 'booking.consentRefreshRequired'],
  // The server returns this when the terms have changed since the user agreed to them.
  ['UPGRADE_REQUIRED', 'booking.consentRefreshRequired'],
  ['BOOKING_APP_UPDATE_REQUIRED', 'booking.appUpdateRequired'],
  ['missing_session', 'booking.loginRequired'],
  ['unauthorized', 'booking.sessionExpired'],
  ['server_misconfigured', 'booking.serverMisconfigured'],
  ['request_failed', 'booking.serverMisconfigured'],
  ['coach_not_found', 'booking.coachNotFound'],
  ['coach_booking_blocked', 'booking.coachBookingBlocked'],
  ['BOOKING_BLOCKED', 'booking.coachBlocked'],
  ['coachId_required', 'booking.missingCoach'],
  ['BOOKING_OPERATION_RECOVERING', 'booking.bookingRecovering'],
  ['BOOKING_PRICE_RECONFIRMATION_REQUIRED', 'booking.bookingReconfirm'],
  ['BOOKING_POINTS_CHANGED', 'booking.bookingReconfirm'],
  ['BOOKING_QUOTE_EXPIRED', 'booking.bookingReconfirm'],
  ['PAYMENTS_UNAVAILABLE', 'booking.bookingReservedPaymentUnavailable'],
]);

export function errorCopy(code: string | undefined, t: Translate): string {
  if (code?.includes('SLOT')) return t('booking.slotConflict');
  if (isNetworkError(code)) return t('booking.networkError');
  return t(TEXTS.get(code ?? '') ?? 'state.errorBody');
}
