import { clamp } from '@/domain/clamp';

import type { PriceBounds, PricingBootstrap, PricingPolicy } from '../../coachPricingApi';

export const GROUP_SIZES = { min: 2, max: 50 };

/** The values of the editor's controls, with numbers as they were typed. */
export interface PricingInputs {
  privatePrice: string;
  groupEnabled: boolean;
  groupPrice: string;
  minGroupSize: string;
  maxGroupSize: string;
}

/** The props that both tabs of the editor share. */
export interface PricingForm {
  inputs: PricingInputs;
  policy: PricingPolicy;
  editable: boolean;
  onChange: (changes: Partial<PricingInputs>) => void;
}

/** Returns the current prices, or the suggested ones for a coach without prices. */
export function storedInputs({ current: [price], policy }: PricingBootstrap): PricingInputs {
  return {
    privatePrice: `${price?.private_price_jpy ?? policy.private.baselineJpy}`,
    groupEnabled: typeof price?.group_price_jpy === 'number',
    groupPrice: `${price?.group_price_jpy ?? policy.group.baselineJpy}`,
    minGroupSize: `${price?.min_group_size ?? 2}`,
    maxGroupSize: `${price?.max_group_size ?? 4}`,
  };
}

/**
 * Converts the inputs to the format of the API. The group values are included even if groups are
 * disabled.
 */
export function parsedInputs(inputs: PricingInputs) {
  return {
    privatePriceJpy: Number(inputs.privatePrice),
    groupEnabled: inputs.groupEnabled,
    groupPriceJpy: Number(inputs.groupPrice),
    minGroupSize: Number(inputs.minGroupSize),
    maxGroupSize: Number(inputs.maxGroupSize),
  };
}

const isWithin = (price: number, { minJpy, maxJpy }: PriceBounds) =>
  Number.isInteger(price) && price >= minJpy && price <= maxJpy;

/** Checks the inputs. Group values are only checked if groups are enabled. */
export function pricingFaults(inputs: PricingInputs, policy: PricingPolicy) {
  const { privatePriceJpy, groupEnabled, groupPriceJpy, ...sizes } = parsedInputs(inputs);
  const { minGroupSize: min, maxGroupSize: max } = sizes;
  const areSizes =
    [min, max].every(Number.isInteger) &&
    min >= GROUP_SIZES.min &&
    min <= max &&
    max <= GROUP_SIZES.max;
  return {
    privatePrice: !isWithin(privatePriceJpy, policy.private),
    groupPrice: groupEnabled && !isWithin(groupPriceJpy, policy.group),
    groupSize: groupEnabled && !areSizes,
  };
}

export const hasDecimals = (price: string): boolean => !Number.isInteger(Number(price));

/**
 * Removes everything but digits and decimals. Prices are whole, but without its decimals "95.50" would
 * become a hundred times as much. A separator before three digits only separates thousands.
 */
export function typedAmount(text: string): string {
  const [whole = '', ...decimals] = text
    .normalize('NFKC')
    .replace(/[^\d.,]/g, '')
    .replace(/[.,](?=\d{3}(?!\d))/g, '')
    .split(/[.,]/);
  return [whole.slice(0, 8), ...decimals.slice(0, 1).map((part) => part.slice(0, 2))].join('.');
}

/** Changes a price by 100, within the bounds. */
export function steppedAmount(text: string, step: -1 | 1, min: number, max: number): string {
  const amount = Number.isFinite(Number(text)) ? Math.round(Number(text)) : min;
  return `${clamp(amount + step * 100, min, max)}`;
}
