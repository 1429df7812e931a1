import { formatNumber } from '@/domain/formatters';

import {
  asCurrencyCode,
  convertCurrencyAmount,
  type DisplayCurrencyCode,
  type DisplayCurrencyRates,
  isDisplayCurrency,
} from './currencyConversion';

type Amount = number | null | undefined;

const SYMBOLS: Record<DisplayCurrencyCode, string> = {
  JPY: '¥',
  USD: 'US$',
  EUR: '€',
  CNY: 'CNY ',
  TWD: 'TWD ',
  HKD: 'HK$',
};

function shiftDecimalPoint(value: number, places: number): number {
  const [digits, exponent = '0'] = `${value}`.split('e');
  return Number(`${digits}e${Number(exponent) + places}`);
}

/**
 * Rounds halves away from zero, based on the decimal digits: 1.005 becomes 1.01. Engines differ in
 * this, and floating-point products such as 1.005 × 100 are slightly too small.
 */
function roundAmount(value: number, decimals: number): number {
  const rounded = Math.round(shiftDecimalPoint(Math.abs(value), decimals));
  // Small negative amounts must become 0, not -0.
  return shiftDecimalPoint(rounded, -decimals) * Math.sign(value) || 0;
}

/** Formats amounts in the display currency. Digits are grouped as in the device's own language. */
export function createMoneyFormatters(currency: DisplayCurrencyCode, rates: DisplayCurrencyRates) {
  const symbol = SYMBOLS[currency];
  const decimals = currency === 'JPY' ? 0 : 2;
  const exact = (value: number) =>
    formatNumber(value, undefined, {
      minimumFractionDigits: decimals,
      maximumFractionDigits: decimals,
    });
  const short = (value: number) => formatNumber(value, undefined, { maximumFractionDigits: 1 });

  const format = (value: number) => symbol + exact(roundAmount(value, decimals));

  return {
    formatJpy: (amount: Amount) => format(convertCurrencyAmount(amount, 'JPY', currency, rates)),

    /** Shows amounts from 1,000 on in thousands, with a "k". */
    formatJpyShort(amount: Amount) {
      const value = convertCurrencyAmount(amount, 'JPY', currency, rates);
      if (value < 1000) return format(value);
      const thousands = value / 1000;
      return `${symbol}${short(roundAmount(thousands, thousands >= 10 ? 0 : 1))}k`;
    },

    /**
     * Converts an amount in any currency that can be displayed, and shows others with their code.
     */
    formatCurrency(amount: Amount, code: string | null | undefined) {
      const source = asCurrencyCode(code);
      if (isDisplayCurrency(source)) {
        return format(convertCurrencyAmount(amount, source, currency, rates));
      }
      return `${source || 'JPY'} ${Number.isFinite(amount) ? amount : 0}`;
    },
  };
}
