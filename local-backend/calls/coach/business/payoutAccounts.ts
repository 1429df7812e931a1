import type { JsonRecord } from '../../../core/json';
import { refusal } from '../../../core/refusal';
import { banksOf } from '../../../data/wallet/banks';
import { type PayoutAccount, payoutAccountsOf } from '../../../data/wallet/payoutAccounts';
import type { Family } from '../../../family';
import { type Call, sentRecord } from '../../../hosted/call';
import {
  addPayoutAccount,
  bankNameOf,
  checkedDetails,
  makeDefault,
  maskedNumberOf,
  ownPayoutAccount,
  removePayoutAccount,
} from '../../../rules/wallet/payoutAccounts';
import { answer } from '../../answers';
import { calledCoach, COACH_API } from '../calledCoach';

const PATH = `${COACH_API}/payout-accounts`;

/** An account in a list, which does not include the bank details. */
const listItem = (account: PayoutAccount) => ({
  id: account.id,
  bankName: bankNameOf(account),
  bankCountry: account.country,
  accountNumberMasked: maskedNumberOf(account),
  accountHolder: account.fields.beneficiary_name,
  isDefault: account.isDefault,
  fields: { payout_currency: account.fields.payout_currency },
});

/** A coach's payout accounts, and the banks to choose from. */
export const payoutAccounts: Family = ({ web, state }) => {
  const calledAccount = (call: Call) =>
    ownPayoutAccount(state, calledCoach(state, call).id, call.req.param('id'));
  const detailsOf = (call: Call, sent: JsonRecord) => {
    if (!calledCoach(state, call).legalName) throw refusal(409, 'COACH_LEGAL_NAME_REQUIRED');
    return checkedDetails(sent);
  };

  web.get(PATH, (call) => {
    const coachId = calledCoach(state, call).id;
    const country = call.req.query('catalogCountry');
    return answer({
      items: country ? banksOf(country) : payoutAccountsOf(state, coachId).map(listItem),
    });
  });

  web.post(PATH, async (call) => {
    const coachId = calledCoach(state, call).id;
    const details = detailsOf(call, await sentRecord(call));
    return answer(listItem(addPayoutAccount(state, coachId, details)));
  });

  web.get(`${PATH}/:id`, (call) => {
    const account = calledAccount(call);
    call.header('cache-control', 'no-store');
    return call.json({ ok: true, data: { ...listItem(account), fields: account.fields } });
  });

  web.patch(`${PATH}/:id`, async (call) => {
    const sent = await sentRecord(call);
    const account = calledAccount(call);
    if (sent.isDefault === true) makeDefault(state, account);
    else Object.assign(account, detailsOf(call, sent));
    return answer(listItem(account));
  });

  web.delete(`${PATH}/:id`, (call) => {
    removePayoutAccount(state, calledAccount(call));
    return answer();
  });
};
