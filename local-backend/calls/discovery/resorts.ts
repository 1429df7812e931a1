/*
 * Offers the resorts to everybody, as a readable table and as a guest procedure that returns those
 * matching each searched word, up to the requested limit.
 */
import type { AddRoutes } from '../../backendContext';
import { text } from '../../core/json';
import { RESORTS, resortWords } from '../../data/resorts';
import { containsWords } from './search/words';

export const resorts: AddRoutes = ({ procedures, tables }) => {
  const rows = Object.values(RESORTS);

  tables.set('resorts', { rows: () => rows, mayRead: () => true });

  procedures.set('release016_search_active_resorts', {
    guest: true,
    run: ({ p_q: query, p_limit: limit }) =>
      rows
        .filter((resort) => containsWords(resortWords(resort), text(query)))
        .slice(0, Number(limit)),
  });
};
