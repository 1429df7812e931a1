/*
 * Runs password recovery as a small state machine kept in the backend state. A link or a code
 * first proves who is asking; either way begin() then stores an operation and hands out its token.
 * The password, status and revoke routes find that operation again through sentOperation(). A
 * password can be set while the operation is verified, which moves it to completed, and revoke
 * needs it to be completed.
 */
import { randomUUID } from 'node:crypto';

import type { AddRoutes } from '../../backendContext';
import { text } from '../../core/json';
import { refusal } from '../../core/Refusal';
import { forgetWrongCodes, wrongCodesFor } from '../../core/wrongCodes';
import { findAccount } from '../../data/accounts';
import { recoveries, type RecoveryOperation } from '../../data/recoveries';
import { jsonBody, type Call } from '../../hosted/call';
import { accountAt, phoneDigits } from '../../hosted/contacts';
import { changePassword } from '../../hosted/newPasswords';
import { newCode } from '../../hosted/OneTimeCodes';
import { respond } from '../responses';

const LINK_LIFETIME_MS = 60 * 60_000;
const CODE_LIFETIME_MS = 10 * 60_000;
const WRONG_CODES_BEFORE_WAIT = 3;
const MAX_WRONG_CODES = 5;
const WAIT_MS = 30_000;

/** Lets people set a new password with a link by e-mail or a code by text message. */
export const passwordRecovery: AddRoutes = ({ web, state, sessions, outbox, origin }) => {
  const root = '/api/mobile/auth/recovery';

  // The token is the key to the operation, so later calls name no account themselves. The standing
  // is stored as well as returned, because the password route reads the stored one.
  function begin(accountId: string, standing: RecoveryOperation['state']): Response {
    const operationToken = randomUUID();
    recoveries(state).operations.set(operationToken, { accountId, state: standing });
    return respond({ operationToken, state: standing });
  }

  // An unknown token and an account that is gone get the same 404, so callers can rely on both
  // being present.
  async function sentOperation(call: Call) {
    const body = await jsonBody(call);
    const operation = recoveries(state).operations.get(text(body.operationToken));
    const account = findAccount(state, operation?.accountId);
    if (!operation || !account) throw refusal(404, 'RECOVERY_NOT_FOUND');
    return { operation, account, body };
  }

  web.post(`${root}/email/request`, async (call) => {
    const email = text((await jsonBody(call)).email);
    const account = accountAt(state, { kind: 'email', value: email });
    // The answer is the same with or without an account, so the caller can't learn from it whether
    // the address is registered.
    if (account) {
      const tokenHash = randomUUID();
      recoveries(state).links.set(tokenHash, { accountId: account.id, sentAt: state.now() });
      outbox.send({
        to: email,
        subject: 'Set a new password',
        link: recoveryLink(origin(), tokenHash),
      });
    }
    return respond();
  });

  web.post(`${root}/validate`, async (call) => {
    const tokenHash = text((await jsonBody(call)).tokenHash);
    const { links } = recoveries(state);
    const link = links.get(tokenHash);
    if (!link) throw refusal(400, 'RECOVERY_LINK_INVALID');
    // Deleting before the age check uses up an old link too: the first try gives an expired
    // operation, the second gets RECOVERY_LINK_INVALID.
    links.delete(tokenHash);
    // A link that is exactly 60 minutes old still counts as verified. An expired operation gets a
    // token as well, but the password route refuses it with 409.
    const isOld = state.now() - link.sentAt > LINK_LIFETIME_MS;
    return begin(link.accountId, isOld ? 'expired' : 'verified');
  });

  web.post(`${root}/phone/request`, async (call) => {
    const phone = phoneDigits((await jsonBody(call)).phone);
    const accountId = accountAt(state, { kind: 'phone', value: phone })?.id;
    const code = newCode();
    const challengeToken = randomUUID();
    const challenge = { accountId, phone, code, sentAt: state.now() };
    // The challenge is stored even when no account has the number. Its accountId is then
    // undefined, no message goes out, and the caller still gets a token that looks like any other.
    recoveries(state).challenges.set(challengeToken, challenge);
    if (accountId) outbox.send({ to: `+${phone}`, subject: 'Set a new password', code });
    return respond({ challengeToken });
  });

  web.post(`${root}/phone/verify`, async (call) => {
    const { phone, code, challengeToken } = await jsonBody(call);
    const challenge = recoveries(state).challenges.get(text(challengeToken));
    // Wrong codes are counted by phone number and not by challenge, so asking for a new code does
    // not by itself start the count again.
    const owner = `recovery ${phoneDigits(phone)}`;
    const wrong = wrongCodesFor(state, owner);
    const now = state.now();
    const isOpen =
      challenge &&
      challenge.phone === phoneDigits(phone) &&
      wrong.count < MAX_WRONG_CODES &&
      now - challenge.sentAt < CODE_LIFETIME_MS;
    if (!isOpen) throw refusal(400, 'RECOVERY_CODE_INVALID');

    // Rounds up to whole seconds. Right after the third wrong code, 30,000 ms are left, which
    // gives retryAfter 30 and 5 - 3 = 2 remaining attempts.
    const cooldown = () =>
      respond({
        state: 'cooldown',
        retryAfter: Math.ceil((wrong.waitUntil - now) / 1000),
        remainingAttempts: MAX_WRONG_CODES - wrong.count,
      });
    // This comes before the code is compared, so during the wait even the right code gets the
    // cooldown answer, and no attempt is counted.
    if (wrong.waitUntil > now) return cooldown();
    // Without an accountId this fails for whatever code is sent, so a number with no account
    // behaves like a wrong code.
    if (challenge.accountId && challenge.code === code) {
      recoveries(state).challenges.delete(text(challengeToken));
      forgetWrongCodes(state, owner);
      return begin(challenge.accountId, 'verified');
    }
    wrong.count += 1;
    // Wrong codes 1, 2, 4 and 5 are refused at once; the third alone starts the wait. After the
    // fifth, isOpen is false and the right code is refused too.
    if (wrong.count !== WRONG_CODES_BEFORE_WAIT) {
      throw refusal(400, 'RECOVERY_CODE_INVALID');
    }
    wrong.waitUntil = now + WAIT_MS;
    return cooldown();
  });

  web.post(`${root}/password`, async (call) => {
    const { operation, account, body } = await sentOperation(call);
    if (operation.state !== 'verified') throw refusal(409, 'RECOVERY_NOT_OPEN');
    // A rejected password leaves the operation verified, so the person can try another one with
    // the same token.
    try {
      changePassword(account, text(body.password));
    } catch {
      throw refusal(422, 'RECOVERY_PASSWORD_REJECTED');
    }
    // Leaving the verified state makes the token good for one change: a second call gets 409.
    operation.state = 'completed';
    sessions.endAll(account);
    return respond({ state: operation.state });
  });

  web.post(`${root}/status`, async (call) => {
    const { operation } = await sentOperation(call);
    return respond({ state: operation.state });
  });

  web.post(`${root}/revoke`, async (call) => {
    const { operation, account } = await sentOperation(call);
    if (operation.state !== 'completed') throw refusal(409, 'RECOVERY_PASSWORD_NOT_CHANGED');
    sessions.endAll(account);
    return respond({ state: operation.state });
  });
};

/**
 * The link that opens the app. On https it uses the app's own path. On plain http the web page has
 * to open the app by its URL scheme, and builds that link from the rest of the path.
 */
function recoveryLink(origin: string, tokenHash: string): string {
  // The token travels in the fragment, after the #, which browsers don't send to the server. The
  // page or the app has to read it from there.
  const path = origin.startsWith('https:') ? '/app/auth/recovery' : '/auth/recovery';
  return `${origin}${path}#type=recovery&token_hash=${tokenHash}`;
}
