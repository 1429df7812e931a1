// These functions return parts of the text keys below `navigation.paymentReturn`.
import type { PaymentPhase } from './PaymentPoller';

/** Nothing was charged, and the payment can be tried again. */
export const isUnpaid = (phase: PaymentPhase) => phase === 'failed' || phase === 'cancelled';

/** The caller appends "Title" or "Body". */
export function heroTextsOf(phase: PaymentPhase, isTopup: boolean) {
  if (phase === 'pending') return 'confirming';
  if (phase === 'paid') return isTopup ? 'topupPaid' : 'paid';
  return phase === 'unknown' ? 'timeout' : phase;
}

export function journeyOf(phase: PaymentPhase, isTopup: boolean) {
  if (phase === 'paid') {
    return isTopup
      ? (['journeyTopupPaymentDone', 'journeyTopupConfirmed', 'journeyBookingReady'] as const)
      : (['journeyPaymentDone', 'journeyCoachPending', 'journeyBookingReady'] as const);
  }
  return isTopup
    ? (['journeyTopupSubmitted', 'journeyTopupChecking', 'journeyTopupSynced'] as const)
    : (['journeySubmitted', 'journeyChecking', 'journeySynced'] as const);
}

export function guidanceOf(phase: PaymentPhase, isTopup: boolean) {
  if (phase !== 'paid') return 'canLeaveWhileConfirming';
  return isTopup ? 'nextStepTopupPaid' : 'nextStepPaid';
}

export function toastOf(phase: PaymentPhase, isTopup: boolean) {
  if (phase === 'paid') {
    return { text: isTopup ? 'topupPaidToast' : 'paidToast', variant: 'success' } as const;
  }
  if (phase === 'failed') return { text: 'failedToast', variant: 'error' } as const;
  return phase === 'cancelled' ? ({ text: 'cancelledToast', variant: 'info' } as const) : undefined;
}
