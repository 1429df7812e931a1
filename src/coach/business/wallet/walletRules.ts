/*
 * Turns wallet summaries and withdrawal records into the texts, amounts and yes-or-no answers that
 * screens need. The functions keep no state and leave their input unchanged. Amounts stay in minor
 * units until `moneyText` formats them. The two functions at the end bring a folded ledger row and
 * a withdrawal record into one common shape, so that a reader of the details need not know the
 * source.
 */
import { formatNumber } from '@/domain/formatters';
import { dotted } from '@/domain/plainText';
import { fill } from '@/i18n/fill';
import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { textForCode } from '@/i18n/textForCode';
import { unbroken } from '@/i18n/unbroken';

import { moneyText, timeText } from '../businessTexts';
import type { WalletSummary, WithdrawalRecord } from '../records/walletRecords';
import type { FoldedWithdrawal } from './ledgerRows';

/** True when the coach must add a payout account before withdrawing. */
export function needsAccountFirst(summary: WalletSummary): boolean {
  // Cash pickup needs no payout account, so a missing account comes first only where cash is not
  // supported.
  return (
    summary.withdrawDisabledReason === 'payout_account_required' && !summary.cashPickupSupported
  );
}

/** Describes a withdrawal, or explains why it is not possible. */
export function withdrawDescription(summary: WalletSummary, t: Translate, locale: Locale): string {
  if (summary.withdrawEnabled) {
    return fill(t('coachWallet.withdrawEntryReady'), { currency: summary.currency });
  }
  // A wallet can be disabled without a reason, which is then looked up as `unknown`.
  const reason = summary.withdrawDisabledReason ?? 'unknown';
  const text = textForCode(t, 'coachWallet.disabled.', reason, t('coachWallet.disabled.unknown'));
  return fill(text, { minimum: moneyText(summary.limits.minMinor, summary, locale) });
}

/**
 * One percent is 100 basis points: 300 divides evenly and gives "3", while 250 gives "2.50".
 */
export function feePercent(feeBasisPoints: number): string {
  return (feeBasisPoints / 100).toFixed(feeBasisPoints % 100 === 0 ? 0 : 2);
}

/**
 * The pickup status counts only for the cash method; a bank transfer gives undefined even if its
 * record has a pickup.
 */
export function cashStatusOf({ payoutMethod, cashPickup }: WithdrawalRecord): string | undefined {
  return payoutMethod === 'cash_pickup' ? cashPickup?.status : undefined;
}

/** Returns the place and the local time at which to fetch the cash, if they are known. */
export function appointmentText(
  { cashPickup }: Pick<WithdrawalRecord, 'cashPickup'>,
  locale: Locale,
): string | undefined {
  if (!cashPickup?.appointment) return undefined;
  const { location, startsAt } = cashPickup.appointment;
  return dotted(
    location.name[locale],
    unbroken(timeText(startsAt, 'appointment', locale, location.timezone)),
  );
}

/** Returns the first withdrawal whose cash was handed over but not yet confirmed by the coach. */
export function handedOverCash(withdrawals: readonly WithdrawalRecord[]) {
  return withdrawals.find((withdrawal) => cashStatusOf(withdrawal) === 'handed_over');
}

/**
 * A status that is not in this list, even an unfamiliar one, counts as under way.
 */
const SETTLED_STATUSES = ['paid', 'rejected', 'returned'];

export const isUnderWay = ({ status }: WithdrawalRecord) => !SETTLED_STATUSES.includes(status);

/**
 * The fee is taken out of the amount, not added to it: 5000 with a fee of 125 leaves 4875.
 */
export function netOf({ amountMinor, feeMinor }: WithdrawalRecord): number {
  return amountMinor - feeMinor;
}

/**
 * Returns the amount received by the bank, with its currency and rate; undefined until it is paid.
 */
export function amountSentText(
  { status, payoutCurrency, payoutAmountMinor, payoutFxRate }: WithdrawalRecord,
  walletCurrency: string,
  t: Translate,
  locale: Locale,
): string | undefined {
  // Only null means a missing amount, so a payout of 0 still gets a text.
  if (status !== 'paid' || !payoutCurrency || payoutAmountMinor === null) return undefined;
  // Yen has no fraction digits; each other currency is treated as having two.
  const unit = { currency: payoutCurrency, minorUnit: payoutCurrency === 'JPY' ? 0 : 2 };
  const sent = `${t('coachWallet.actualReceived')} ${moneyText(payoutAmountMinor, unit, locale)}`;
  // The rate is left out when it is missing or zero, or when nothing was converted.
  if (!payoutFxRate || payoutCurrency === walletCurrency) return sent;
  // Eight fraction digits keep a small rate such as 0.006425 whole.
  const rate = formatNumber(payoutFxRate, locale, { maximumFractionDigits: 8 });
  const equation = unbroken(`1 ${walletCurrency} = ${rate} ${payoutCurrency}`);
  return dotted(sent, `${t('coachWallet.fxRate')} ${equation}`);
}

/**
 * Carries no currency, so whoever shows these minor units must supply the unit.
 */
export interface WithdrawalDetail {
  id: string;
  status: string;
  grossMinor: number;
  feeMinor: number;
  netMinor: number;
  createdAt: string;
}

/**
 * The row already has its net amount, which is copied and not calculated again.
 */
export function detailOfFolded(row: FoldedWithdrawal): WithdrawalDetail {
  const { withdrawalId: id, status, grossMinor, feeMinor, netMinor, createdAt } = row;
  return { id, status, grossMinor, feeMinor, netMinor, createdAt };
}

/**
 * A record's `amountMinor` is the gross amount; the net amount is derived from it.
 */
export function detailOfWithdrawal(withdrawal: WithdrawalRecord): WithdrawalDetail {
  const { id, status, amountMinor: grossMinor, feeMinor, createdAt } = withdrawal;
  return { id, status, grossMinor, feeMinor, netMinor: netOf(withdrawal), createdAt };
}
