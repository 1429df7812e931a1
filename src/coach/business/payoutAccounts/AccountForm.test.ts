/*
 * Checks that the payout account form ends up with the right values in whatever order its requests
 * finish. The mocked requests answer after fixed delays on a fake clock: the profile after 20 ms,
 * the banks of 'JP' after 90 ms and those of other countries after 5 ms. Each test sets its own
 * delay or switches country in between, then compares the state.
 */
import { fetchCoachProfile, readCoachProfile } from '../../coachProfileApi';
import { fetchPayoutAccount, fetchPayoutBankOptions } from '../coachOperationsApi';
import { readPayoutAccount } from '../records/payoutAccountRecords';
import { AccountForm } from './AccountForm';
import { bankCountryOf } from './bankCountries';

jest.mock('../coachOperationsApi');
// Only the request is replaced. The real `readCoachProfile` is still needed to build `PROFILE`.
jest.mock('../../coachProfileApi', () => ({
  ...jest.requireActual<object>('../../coachProfileApi'),
  fetchCoachProfile: jest.fn(),
}));

const after = <Data>(ms: number, data: Data) =>
  new Promise<{ ok: true; data: Data }>((resolve) => {
    setTimeout(() => resolve({ ok: true, data }), ms);
  });
/**
 * The spaces around the name are deliberate: the tests expect 'Kenji Mori', so they also cover the
 * trimming in `loadLegalName`.
 */
const PROFILE = readCoachProfile({ profile: { real_name: ' Kenji Mori ' } });
const SAVED = readPayoutAccount({ bankCountry: 'HK', fields: { beneficiary_name: 'MORI K' } });

beforeEach(() => {
  jest.useFakeTimers();
  jest.mocked(fetchCoachProfile).mockImplementation(() => after(20, PROFILE));
  jest.mocked(fetchPayoutBankOptions).mockImplementation((code) => {
    return after(code === 'JP' ? 90 : 5, { items: [{ code, name: code }], nextCursor: null });
  });
});
afterEach(() => jest.useRealTimers());

// At 10 ms the stored name is there before the profile, which must not replace it. At 30 ms the
// legal name has already filled the field at 20 ms and must give way.
test.each([10, 30])('uses the stored holder name when it arrives after %d ms', async (ms) => {
  jest.mocked(fetchPayoutAccount).mockImplementation(() => after(ms, SAVED));
  const form = new AccountForm(SAVED);
  void form.open();
  await jest.runAllTimersAsync();
  expect(form.state.read()).toMatchObject({ values: { holderName: 'MORI K' } });
});

test.each([10, 30])(
  'uses the legal name for an account without a holder after %d ms',
  async (ms) => {
    const nameless = readPayoutAccount({ bankCountry: 'HK' });
    jest.mocked(fetchPayoutAccount).mockImplementation(() => after(ms, nameless));
    const form = new AccountForm(nameless);
    void form.open();
    await jest.runAllTimersAsync();
    expect(form.state.read()).toMatchObject({ values: { holderName: 'Kenji Mori' } });
  },
);

test('another country takes over only the holder, keeps the rest for later, and ignores a late list of banks', async () => {
  const form = new AccountForm(undefined);
  void form.open();
  // At 25 ms the profile has arrived, but a list that takes 90 ms is still on its way when the
  // country changes.
  await jest.advanceTimersByTimeAsync(25);
  const japan = form.state.read().values.country;
  form.change({ phone: '1234567', accountNumber: '7654321', attested: true });
  form.chooseCountry(bankCountryOf('TW'));
  await jest.runAllTimersAsync();
  expect(form.state.read()).toMatchObject({
    values: { holderName: 'Kenji Mori', phone: '1234567', accountNumber: '', attested: false },
    banks: [{ code: 'TW' }],
  });
  form.change({ phone: '7' });
  form.chooseCountry(japan);
  expect(form.state.read().values).toMatchObject({ phone: '7', accountNumber: '7654321' });
});
