/**
 * English currency labels; the code distinguishes JPY from CNY, which share ¥.
 */
export const currency = {
  label: 'Display currency',
  description: 'Used for price display only. Final payment follows the order currency.',
  JPY: 'JPY ¥',
  USD: 'USD US$',
  EUR: 'EUR €',
  CNY: 'CNY ¥',
  TWD: 'TWD NT$',
  HKD: 'HKD HK$',
};
