import type { WithdrawalLimits } from '../records/walletRecords';

/**
 * Parses a typed amount into minor units; undefined for an invalid amount. A comma is a decimal
 * point, as on many keypads, and never a thousands separator.
 */
export function parseWithdrawalAmount(text: string, minorUnit: number): number | undefined {
  const digits = text.replace(',', '.').replace(/[^\d.]/g, '');
  if (!digits) return undefined;
  const exact = Number(digits) * 10 ** minorUnit;
  const amountMinor = Math.round(exact);
  return Math.abs(exact - amountMinor) < 0.000001 ? amountMinor : undefined;
}

/** Formats an amount the way a user would type it. */
export function typedAmount(amountMinor: number, minorUnit: number): string {
  return (amountMinor / 10 ** minorUnit).toFixed(minorUnit);
}

export function withdrawalFee(amountMinor: number, feeBasisPoints: number): number {
  return Math.round((amountMinor * feeBasisPoints) / 10_000);
}

/** Checks only the limits. The server checks the balance. */
export function isWithdrawableAmount(amountMinor: number, limits: WithdrawalLimits): boolean {
  return (
    Number.isSafeInteger(amountMinor) &&
    amountMinor >= limits.minMinor &&
    amountMinor <= limits.maxMinor &&
    withdrawalFee(amountMinor, limits.feeBasisPoints) < amountMinor
  );
}

/** Analytics receive only a rough size, never the exact amount. */
export function amountBucket(amountMinor: number): 'small' | 'medium' | 'large' {
  if (amountMinor < 20_000) return 'small';
  return amountMinor < 100_000 ? 'medium' : 'large';
}
