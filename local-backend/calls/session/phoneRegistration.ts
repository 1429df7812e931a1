import type { AddRoutes } from '../../backendContext';
import { text } from '../../core/json';
import { refusal } from '../../core/Refusal';
import { jsonBody } from '../../hosted/call';
import { confirmContact, phoneDigits } from '../../hosted/contacts';
import { changePassword } from '../../hosted/newPasswords';

/** Completes a registration by phone number: confirms the code, and sets the password. */
export const phoneRegistration: AddRoutes = ({ web, sessions, codes }) => {
  web.get('/api/public/auth-capabilities', () => Response.json({ phoneAuthEnabled: true }));

  web.post('/api/auth/complete-phone-registration', async (call) => {
    const { phone, otp, password } = await jsonBody(call);
    const value = phoneDigits(phone);
    const account = codes.redeem('sms', value, text(otp));
    if (account === 'too_often') throw refusal(429, 'too_many_attempts');
    if (account === 'wrong') throw refusal(400, 'invalid_otp');
    // A code must not register a number again, or change the password of an existing account.
    if (account.phoneConfirmedAt) throw refusal(409, 'registration_committed_sign_in_required');

    changePassword(account, text(password));
    confirmContact(account, { kind: 'phone', value });
    // The sign-in service needs an e-mail address for every account. This one receives no mail.
    confirmContact(account, { kind: 'email', value: `p+${value}@alpinix.auth` });
    const { accessToken, refreshToken } = sessions.begin(account);
    const session = { access_token: accessToken, refresh_token: refreshToken };
    return Response.json({ ok: true, session });
  });
};
