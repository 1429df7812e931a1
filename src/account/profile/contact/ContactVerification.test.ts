/*
 * Tests ContactVerification with both service calls mocked: how a stored number is split, what is
 * sent, when another code may be requested and how refusals are reported. The clock is fake, so
 * the cooldown of a minute passes without waiting.
 */
import { confirmAccountContactOtp, requestAccountContactOtp } from '@/accountApi/contactChange';

import { ContactVerification } from './ContactVerification';

jest.mock('@/accountApi/contactChange', () => ({
  requestAccountContactOtp: jest.fn(),
  confirmAccountContactOtp: jest.fn(),
}));

const request = jest.mocked(requestAccountContactOtp);

// The fake timers also replace Date.now, which the cooldown is compared with, so advancing them
// moves the cooldown along.
beforeEach(() => {
  jest.useFakeTimers();
  request.mockReset().mockResolvedValue({ ok: true });
});
afterEach(() => jest.useRealTimers());

// A number without a known country code, like the third, stays whole in the entry, and the code
// falls back to the user's own, here +1.
test.each([
  ['819000000001', '+81', '9000000001'],
  ['+886900000002', '+886', '900000002'],
  ['+966501234567', '+1', '+966501234567'],
  [null, '+1', ''],
])('splits the number %s into %s and "%s"', (stored, countryCode, entry) => {
  const { state } = new ContactVerification('phone', stored);
  expect(state.read()).toMatchObject({ countryCode, entry });
});

// The country is +81 in all rows, but a typed plus sign takes precedence, as in the second. The
// third has full-width characters, which are normalized to plain digits before the separators are
// removed.
test.each([
  ['090-1234-5678', '+819012345678'],
  ['+886 912 345 678', '+886912345678'],
  ['０９０−１２３４−５６７８', '+819012345678'],
])('the code for %s is sent to %s', async (typed, number) => {
  const change = new ContactVerification('phone', '+819000000001');
  change.setEntry(typed);
  await change.send();
  expect(request).toHaveBeenCalledWith('phone', number);
});

test('the cooldown continues after going back', async () => {
  const change = new ContactVerification('email', null);
  change.setEntry(' One@Example.com ');
  await change.send();
  jest.advanceTimersByTime(60_000);
  await change.send();

  change.backToDetails();
  change.setEntry('two@example.com');
  // One millisecond short of the cooldown, so the next send is ignored even though the address is
  // different.
  jest.advanceTimersByTime(59_999);
  await change.send();
  expect(request).toHaveBeenCalledTimes(2);
  jest.advanceTimersByTime(1);
  await change.send();
  expect(request.mock.calls).toEqual([
    ['email', 'one@example.com'],
    ['email', 'one@example.com'],
    ['email', 'two@example.com'],
  ]);
});

test('the address cannot change while its code is being sent, and a refused code stays in the field', async () => {
  const change = new ContactVerification('email', null);
  change.setEntry('one@example.com');
  const sending = change.send();
  // Has no effect, since edits are dropped while a request is running. The code is later confirmed
  // for the first address.
  change.setEntry('two@example.com');
  await sending;

  jest.mocked(confirmAccountContactOtp).mockResolvedValue({ ok: false, error: 'INVALID_OTP' });
  // Only the first six digits are kept, so "123 456-7" becomes "123456".
  change.setCode('123 456-7');
  expect(await change.verify()).toBeUndefined();
  expect(confirmAccountContactOtp).toHaveBeenCalledWith('email', 'one@example.com', '123456');
  expect(change.state.read()).toMatchObject({ code: '123456', error: 'invalidCode' });
});

test('reports an address that the service rejects as an invalid address, not as an invalid code', async () => {
  request.mockResolvedValue({ ok: false, error: 'INVALID_OTP' });
  const change = new ContactVerification('email', null);
  change.setEntry('one@example..com');
  await change.send();
  expect(change.state.read()).toMatchObject({ codeSent: false, error: 'invalidEmail' });
});
