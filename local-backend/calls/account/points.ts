import { POINTS_RULES, pointsLedger } from '../../data/points';
import type { Family } from '../../family';
import { signedIn } from '../../hosted/call';
import { pointsSummary } from '../../rules/points';
import { answer, pageOf } from '../answers';

export const points: Family = ({ web, state }) => {
  const root = '/api/mobile/account/points';

  web.get(`${root}/summary`, (call) => answer(pointsSummary(state, signedIn(call).id)));

  web.get(`${root}/rules`, () => answer(POINTS_RULES));

  web.get(`${root}/ledger`, (call) => {
    const { id } = signedIn(call);
    const own = pointsLedger(state).filter(({ userId }) => userId === id);
    return answer(pageOf(call, own));
  });
};
