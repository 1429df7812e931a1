import { type AuthForm, emptyForm, notice } from './authForm';
import { findFormErrors } from './validation';

const agreements = { terms: 'then', privacy: 'then', risk: 'then' };
const mail: Partial<AuthForm> = { email: ' Me@Example.com ', password: ' secret ' };
const phone: Partial<AuthForm> = { flow: 'phone', phone: '138-0013 8000', password: 'secret' };

const fields = (errors: AuthForm['fieldErrors']) => ({ fieldErrors: errors });

test.each<[string, Partial<AuthForm>, ReturnType<typeof findFormErrors>]>([
  ['signing in', mail, undefined],
  ['nothing typed', {}, fields({ email: 'auth.emailRequired', password: 'auth.passwordRequired' })],
  ['no address', { ...mail, email: 'me@example' }, fields({ email: 'auth.emailInvalid' })],
  [
    'blanks are ignored',
    { ...mail, password: ' abc  ' },
    fields({ password: 'auth.passwordMinLength' }),
  ],
  ['a link needs no password', { emailStep: 'recovery', email: 'me@example.com' }, undefined],
  [
    'no role',
    { ...mail, emailStep: 'register', agreements },
    fields({ role: 'auth.roleRequired' }),
  ],
  [
    'a new password of 73 bytes',
    { ...phone, phoneStep: 'register', password: `${'雪'.repeat(24)}1` },
    fields({ password: 'auth.passwordTooLong' }),
  ],
  ['an existing password of any length', { ...mail, password: '1'.repeat(73) }, undefined],
  ['registering', { ...mail, emailStep: 'register', role: 'coach', agreements }, undefined],
  ['by phone', phone, undefined],
  ['no number', { ...phone, phone: ' ' }, fields({ phone: 'auth.phoneRequired' })],
  [
    'short code',
    { ...phone, phoneStep: 'verify', code: '12345 ' },
    fields({ code: 'auth.codeRequired' }),
  ],
  ['code', { ...phone, phoneStep: 'recoveryVerify', code: '123456', password: '' }, undefined],
])('%s', (_, typed, fault) => {
  expect(findFormErrors({ ...emptyForm(), ...typed })).toEqual(fault);
});

test('a registration needs all three agreements', () => {
  const form: AuthForm = { ...emptyForm(), ...phone, phoneStep: 'register', role: 'coach' };
  const fault = findFormErrors({ ...form, agreements: { terms: 'then', risk: 'then' } });
  expect(fault?.error?.((key) => key)).toBe(notice('auth.agreementsRequired')((key) => key));
  expect(findFormErrors({ ...form, agreements })).toBeUndefined();
});
