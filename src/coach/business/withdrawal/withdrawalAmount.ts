import type { WalletSummary } from '../records/walletRecords';

/**
 * A whole part, with thousands separators or without, and up to two decimals. A currency may stand on
 * either side.
 */
const AMOUNT = /^[^\d.,]*([1-9]\d{0,2}(?:([.,])\d{3})(?:\2\d{3})*|\d+)(?:[.,](\d{0,2}))?[^\d.,]*$/;

/**
 * Parses a typed amount into minor units; undefined for an invalid amount. People use the separators
 * of their language or keypad: one before exactly three digits separates thousands, because no
 * currency here has three decimals, and any other one is a decimal point.
 */
export function parseWithdrawalAmount(text: string, minorUnit: number): number | undefined {
  const typed = text.normalize('NFKC').replace(/[\s'’]/g, '');
  const [, whole = '', , decimals = ''] = AMOUNT.exec(typed) ?? [];
  if (!whole || Number(decimals.slice(minorUnit)) > 0) return undefined;
  return Number(whole.replace(/[.,]/g, '') + decimals.slice(0, minorUnit).padEnd(minorUnit, '0'));
}

/** Formats an amount the way a user would type it. */
export function editableAmount(amountMinor: number, minorUnit: number): string {
  return (amountMinor / 10 ** minorUnit).toFixed(minorUnit);
}

export function withdrawalFee(amountMinor: number, feeBasisPoints: number): number {
  return Math.round((amountMinor * feeBasisPoints) / 10_000);
}

export type AmountProblem = 'invalid' | 'belowMinimum' | 'aboveMaximum' | 'aboveBalance';

/** Returns why an amount cannot be withdrawn; 0 stands for one that could not be read. */
export function amountProblem(
  amountMinor: number,
  { limits, availableMinor }: Pick<WalletSummary, 'limits' | 'availableMinor'>,
): AmountProblem | undefined {
  if (amountMinor === 0 || !Number.isSafeInteger(amountMinor)) return 'invalid';
  if (amountMinor > limits.maxMinor) return 'aboveMaximum';
  if (amountMinor > availableMinor) return 'aboveBalance';
  const isUsedUp = withdrawalFee(amountMinor, limits.feeBasisPoints) >= amountMinor;
  return amountMinor < limits.minMinor || isUsedUp ? 'belowMinimum' : undefined;
}

/** Analytics receive only a rough size, never the exact amount. */
export function amountBucket(amountMinor: number): 'small' | 'medium' | 'large' {
  if (amountMinor < 20_000) return 'small';
  return amountMinor < 100_000 ? 'medium' : 'large';
}
