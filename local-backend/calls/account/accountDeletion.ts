import { randomBytes, randomUUID } from 'node:crypto';

import type { AddRoutes } from '../../backendContext';
import { text } from '../../core/json';
import { refusal } from '../../core/Refusal';
import { iso } from '../../core/time';
import { forgetWrongCodes, wrongCodesFor } from '../../core/wrongCodes';
import { accountDeletions } from '../../data/accountDeletions';
import type { Account } from '../../data/accounts';
import { findUser } from '../../data/users';
import { jsonBody, requireAccount } from '../../hosted/call';
import { phoneDigits } from '../../hosted/contacts';
import { newCode } from '../../hosted/OneTimeCodes';
import { deletionBlockersOf } from '../../rules/deletionBlockers';
import { pointsSummary } from '../../rules/points';
import { removeAccount } from '../../rules/removeAccount';
import { respond } from '../responses';
import { personalDataOf } from './personalData';

const SEND_AGAIN_MS = 60_000;
const CODE_LIFETIME_MS = 10 * 60_000;
const MAX_WRONG_CODES = 5;
const EXPORT_SCHEMA_VERSION = '2026-07-29.1';

/** Lets people export their data, and delete their account with a code. */
export const accountDeletion: AddRoutes = ({ web, state, outbox }) => {
  const isOwnContact = (account: Account, { kind, value }: Record<string, unknown>) =>
    kind === 'email' ? account.email === value : account.phone === phoneDigits(value);

  web.get('/api/mobile/account/deletion/eligibility', (call) => {
    const { id } = requireAccount(call);
    const role = findUser(state, id)?.role;
    const { available: points } = pointsSummary(state, id);
    const blockers = deletionBlockersOf(state, id);
    return respond({ eligible: blockers.length === 0, role, blockers, impact: { points } });
  });

  web.post('/api/account-deletion/otp', async (call) => {
    const account = requireAccount(call);
    const body = await jsonBody(call);
    if (!text(body.value) || !isOwnContact(account, body)) throw refusal(400, 'INVALID_CONTACT');
    const { codes } = accountDeletions(state);
    const now = state.now();
    if (now - (codes.get(account.id)?.sentAt ?? 0) < SEND_AGAIN_MS) {
      return Response.json({ ok: false, error: 'RATE_LIMITED' });
    }
    const code = newCode();
    codes.set(account.id, { code, sentAt: now });
    outbox.send({ to: text(body.value), subject: 'Delete your account', code });
    return respond();
  });

  web.post('/api/account-deletion/confirm', async (call) => {
    const account = requireAccount(call);
    const body = await jsonBody(call);
    const { codes } = accountDeletions(state);
    const sent = codes.get(account.id);
    const owner = `deletion ${account.id}`;
    const wrong = wrongCodesFor(state, owner);
    const isValid =
      sent &&
      wrong.count < MAX_WRONG_CODES &&
      isOwnContact(account, body) &&
      sent.code === body.otp &&
      state.now() - sent.sentAt < CODE_LIFETIME_MS;
    if (!isValid) wrong.count += 1;
    if (!isValid || body.acknowledged !== true) throw refusal(400, 'INVALID_OTP');
    if (deletionBlockersOf(state, account.id).length > 0)
      throw refusal(409, 'ACCOUNT_DELETION_BLOCKED');
    codes.delete(account.id);
    forgetWrongCodes(state, owner);
    removeAccount(state, account.id);
    return respond({ deleted: true, requestId: randomUUID() });
  });

  web.post('/api/mobile/account/deletion/export-link', (call) => {
    const token = randomBytes(32).toString('hex');
    accountDeletions(state).exports.set(token, requireAccount(call).id);
    return respond({ token });
  });

  web.post('/api/account-deletion/export', async (call) => {
    const account = requireAccount(call);
    const token = text((await jsonBody(call)).token);
    const { exports } = accountDeletions(state);
    if (exports.get(token) !== account.id) throw refusal(404, 'EXPORT_LINK_INVALID');
    exports.delete(token);
    return Response.json({
      schemaVersion: EXPORT_SCHEMA_VERSION,
      exportedAt: iso(state.now()),
      ...personalDataOf(state, account),
    });
  });
};
