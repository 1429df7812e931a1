import type { AddRoutes } from '../../backendContext';
import { POINTS_RULES, pointsLedger } from '../../data/points';
import { requireAccount } from '../../hosted/call';
import { pointsSummary } from '../../rules/points';
import { pageOf, respond } from '../responses';

export const points: AddRoutes = ({ web, state }) => {
  const root = '/api/mobile/account/points';

  web.get(`${root}/summary`, (call) => respond(pointsSummary(state, requireAccount(call).id)));

  web.get(`${root}/rules`, () => respond(POINTS_RULES));

  web.get(`${root}/ledger`, (call) => {
    const { id } = requireAccount(call);
    const own = pointsLedger(state).filter(({ userId }) => userId === id);
    return respond(pageOf(call, own));
  });
};
