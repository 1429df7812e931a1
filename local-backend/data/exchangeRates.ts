/** The value of one Japanese yen in each currency. */
export const exchangeRates: ReadonlyMap<string, number> = new Map([
  ['JPY', 1],
  ['USD', 0.0066],
  ['EUR', 0.0061],
  ['CNY', 0.0472],
  ['TWD', 0.2125],
  ['HKD', 0.0514],
  ['CAD', 0.0092],
]);
