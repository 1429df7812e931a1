/*
 * Converts between currencies by dividing two entries of one rate table.
 */
import type { AddRoutes } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import { exchangeRates } from '../../data/exchangeRates';

export const exchange: AddRoutes = ({ web, state }) => {
  web.get('/api/fx/rates', (call) => {
    const from = call.req.query('from') ?? 'JPY';
    // Empty parts are dropped. With no target left, `rates` is empty and `from` is not checked.
    const to = (call.req.query('to') ?? '').split(',').filter(Boolean);
    const rate = (code: string) => {
      const value = exchangeRates.get(code);
      if (value === undefined) throw refusal(400, 'CURRENCY_NOT_SUPPORTED');
      return value;
    };
    // With table values of 150 for JPY and 1 for USD, JPY to USD is 1 / 150.
    const rates = Object.fromEntries(to.map((code) => [code, rate(code) / rate(from)]));
    return Response.json({ base: from, rates, updatedAt: state.dataSet.loadedAt.toISOString() });
  });
};
