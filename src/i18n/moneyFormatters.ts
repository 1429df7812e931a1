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
 * Halves round away from zero as the number is written: 1.005 becomes 1.01. Engines differ in this,
 * and a product such as 1.005 × 100 falls short of the half.
 */
function roundAmount(value: number, decimals: number): number {
  const rounded = Math.round(shiftDecimalPoint(Math.abs(value), decimals));
  // Less than half a unit below zero is written as zero, not as minus zero.
  return shiftDecimalPoint(rounded, -decimals) * Math.sign(value) || 0;
}

/** Writes amounts in the display currency; digits are grouped as the device's own language does. */
export function createMoneyFormatters(currency: DisplayCurrencyCode, rates: DisplayCurrencyRates) {
  const symbol = SYMBOLS[currency];
  const decimals = currency === 'JPY' ? 0 : 2;
  const exact = (value: number) =>
    formatNumber(value, undefined, {
      minimumFractionDigits: decimals,
      maximumFractionDigits: decimals,
    });
  const short = (value: number) => formatNumber(value, undefined, { maximumFractionDigits: 1 });

  const inFull = (value: number) => symbol + exact(roundAmount(value, decimals));

  return {
    formatJpy: (amount: Amount) => inFull(convertCurrencyAmount(amount, 'JPY', currency, rates)),

    /** Thousands as "k", from 1,000 on. */
    formatJpyShort(amount: Amount) {
      const value = convertCurrencyAmount(amount, 'JPY', currency, rates);
      if (value < 1000) return inFull(value);
      const thousands = value / 1000;
      return `${symbol}${short(roundAmount(thousands, thousands >= 10 ? 0 : 1))}k`;
    },

    /** An amount in a currency that is not among the displayed ones keeps its own code. */
    formatCurrency(amount: Amount, code: string | null | undefined) {
      const source = asCurrencyCode(code);
      if (isDisplayCurrency(source)) {
        return inFull(convertCurrencyAmount(amount, source, currency, rates));
      }
      return `${source || 'JPY'} ${Number.isFinite(amount) ? amount : 0}`;
    },
  };
}
