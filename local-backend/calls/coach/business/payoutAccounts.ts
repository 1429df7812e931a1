import type { AddRoutes } from '../../../backendContext';
import type { JsonRecord } from '../../../core/json';
import { refusal } from '../../../core/Refusal';
import { banksOf } from '../../../data/wallet/banks';
import { type PayoutAccount, payoutAccountsOf } from '../../../data/wallet/payoutAccounts';
import { type Call, jsonBody } from '../../../hosted/call';
import {
  addPayoutAccount,
  bankNameOf,
  checkedDetails,
  makeDefault,
  maskedNumberOf,
  ownPayoutAccount,
  removePayoutAccount,
} from '../../../rules/wallet/payoutAccounts';
import { respond } from '../../responses';
import { COACH_API, requireCoachAccount } from '../coachAccount';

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
export const payoutAccounts: AddRoutes = ({ web, state }) => {
  const requestedAccount = (call: Call) =>
    ownPayoutAccount(state, requireCoachAccount(state, call).id, call.req.param('id'));
  const detailsOf = (call: Call, sent: JsonRecord) => {
    if (!requireCoachAccount(state, call).legalName)
      throw refusal(409, 'COACH_LEGAL_NAME_REQUIRED');
    return checkedDetails(sent);
  };

  web.get(PATH, (call) => {
    const coachId = requireCoachAccount(state, call).id;
    const country = call.req.query('catalogCountry');
    return respond({
      items: country ? banksOf(country) : payoutAccountsOf(state, coachId).map(listItem),
    });
  });

  web.post(PATH, async (call) => {
    const coachId = requireCoachAccount(state, call).id;
    const details = detailsOf(call, await jsonBody(call));
    return respond(listItem(addPayoutAccount(state, coachId, details)));
  });

  web.get(`${PATH}/:id`, (call) => {
    const account = requestedAccount(call);
    call.header('cache-control', 'no-store');
    return call.json({ ok: true, data: { ...listItem(account), fields: account.fields } });
  });

  web.patch(`${PATH}/:id`, async (call) => {
    const sent = await jsonBody(call);
    const account = requestedAccount(call);
    if (sent.isDefault === true) makeDefault(state, account);
    else Object.assign(account, detailsOf(call, sent));
    return respond(listItem(account));
  });

  web.delete(`${PATH}/:id`, (call) => {
    removePayoutAccount(state, requestedAccount(call));
    return respond();
  });
};
