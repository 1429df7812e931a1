import type { WithdrawalLimits } from '../records/walletRecords';

/**
 * What was typed, in minor units; nothing for what is no amount of the currency. A comma is a
 * decimal point, as on many keypads, and never a separator of thousands.
 */
export function parseWithdrawalAmount(text: string, minorUnit: number): number | undefined {
  const digits = text.replace(',', '.').replace(/[^\d.]/g, '');
  if (!digits) return undefined;
  const exact = Number(digits) * 10 ** minorUnit;
  const amountMinor = Math.round(exact);
  return Math.abs(exact - amountMinor) < 0.000001 ? amountMinor : undefined;
}

/** An amount as it would be typed. */
export function typedAmount(amountMinor: number, minorUnit: number): string {
  return (amountMinor / 10 ** minorUnit).toFixed(minorUnit);
}

export function withdrawalFee(amountMinor: number, feeBasisPoints: number): number {
  return Math.round((amountMinor * feeBasisPoints) / 10_000);
}

/** Whether the balance covers it is the server's to say. */
export function isWithdrawableAmount(amountMinor: number, limits: WithdrawalLimits): boolean {
  return (
    Number.isSafeInteger(amountMinor) &&
    amountMinor >= limits.minMinor &&
    amountMinor <= limits.maxMinor &&
    withdrawalFee(amountMinor, limits.feeBasisPoints) < amountMinor
  );
}

/** Analytics get the size of a withdrawal, never its amount. */
export function amountBucket(amountMinor: number): 'small' | 'medium' | 'large' {
  if (amountMinor < 20_000) return 'small';
  return amountMinor < 100_000 ? 'medium' : 'large';
}
