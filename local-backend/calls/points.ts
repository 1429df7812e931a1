/*
 * Answers with the signed-in user's points balance and ledger, and with the rules, which are the
 * same for everyone.
 */
import { answer, pageOf } from '../core/answers';
import { signedIn, type Family } from '../core/family';
import { POINTS_RULES, pointsLedger, pointsSummary } from '../data/points';

const points: Family = ({ web, state }) => {
  const root = '/api/mobile/account/points';

  web.get(`${root}/summary`, (call) => answer(pointsSummary(state, signedIn(call).id)));

  web.get(`${root}/rules`, () => answer(POINTS_RULES));

  web.get(`${root}/ledger`, (call) => {
    const { id } = signedIn(call);
    // Filtered before paging, so that the page and its cursor count only the user's own entries.
    const own = pointsLedger(state).filter(({ userId }) => userId === id);
    return answer(pageOf(call, own));
  });
};

export default points;
