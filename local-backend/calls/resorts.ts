/*
 * Offers the resorts as a table that everyone may read and as a word search open to guests.
 */
import { text, type Family } from '../core/family';
import { RESORTS, resortWords } from '../data/resorts';
import { containsWords } from '../search/words';

const resorts: Family = ({ procedures, tables }) => {
  const rows = Object.values(RESORTS);

  tables.set('resorts', { rows: () => rows, mayRead: () => true });

  procedures.set('release016_search_active_resorts', {
    guest: true,
    // Without a limit, `Number` gives `NaN` and the result is empty.
    run: ({ p_q: query, p_limit: limit }) =>
      rows
        .filter((resort) => containsWords(resortWords(resort), text(query)))
        .slice(0, Number(limit)),
  });
};

export default resorts;
