/*
 * Tests the rules for account values together: which accounts are complete, which problems are
 * reported, what is sent and which currencies FPS allows. Complete accounts are also converted to
 * fields and read back, so a field that is written under one name and read under another makes a
 * test fail.
 */
import { readPayoutAccount } from '../records/payoutAccountRecords';
import { accountProblems } from './accountChecks';
import { payoutAccountInput } from './accountInput';
import {
  type AccountValues,
  emptyAccountValues,
  offeredCurrencies,
  savedAccountValues,
  withHkMethod,
} from './accountValues';
import { bankCountryOf } from './bankCountries';

type Changes = Partial<AccountValues>;

/**
 * Starts from values that pass the general checks, so that a test only names what matters to it.
 * `changes` come last and can break them again.
 */
const filled = (code: string, changes: Changes): AccountValues => ({
  ...emptyAccountValues(bankCountryOf(code), 'Kenji Mori'),
  phone: '+81 90 1234',
  attested: true,
  ...changes,
});
/**
 * Ten digits suit every template without an IBAN: Japan takes 6 to 14, and China needs at least
 * 10.
 */
const bank = { bankName: 'Some Bank', bankCode: '004', accountNumber: '1234567890' };
/**
 * Adds what a cross-border account needs. The SWIFT code is a parameter because `INTL` compares
 * its country letters with the account's country.
 */
const abroad = (swift: string, more: Changes = {}) => ({
  ...bank,
  latinName: 'Kenji Mori',
  address: '1-2 Hirafu',
  city: 'Kutchan',
  bankAddress: '1 Bank Street',
  swift,
  ...more,
});
/**
 * A bank entered by hand. `manualBank` is not among the fields sent, so the round trip expects it
 * to be worked out again on reopening.
 */
const typed = { bankCode: '', manualBank: true };
const fps = { hkMethod: 'fps', fpsId: '1234567' } as const;
const IBAN = 'DE89370400440532013000';

/**
 * Covers both Hong Kong methods, a foreign currency there, and SWIFT codes of 8 and 11 characters.
 * `ANYBXXYY` passes for `MO` because only `INTL` compares the country letters.
 */
const COMPLETE: [string, Changes][] = [
  ['JP', { ...bank, branch: 'Kutchan', holderKana: 'モリ', jpAccountType: '当座' }],
  ['CN', { ...bank, branch: '崇礼' }],
  ['HK', bank],
  ['HK', { ...fps, bankName: 'HSBC', bankCode: '004', fpsType: 'email', fpsId: 'a@b.hk' }],
  ['HK', abroad('HSBCHKHH', { currency: 'USD' })],
  ['MO', abroad('ANYBXXYY')],
  ['TW', abroad('ANYBXXYY123', { branch: '台北' })],
  ['SG', abroad('DBSSSGSG')],
  ['US', abroad('CHASUS33', { ...typed, routingNumber: '021000021' })],
  ['DE', abroad('COBADEFF', { ...typed, accountNumber: IBAN })],
];

test.each(COMPLETE)(
  'an account in %s is complete, and has the same values when reopened',
  (code, changes) => {
    const values = filled(code, changes);
    expect(accountProblems(values, 'Kenji Mori')).toEqual([]);
    const saved = readPayoutAccount({
      bankCountry: code,
      fields: payoutAccountInput(values).fields,
    });
    expect(savedAccountValues(saved)).toEqual(values);
  },
);

// Several rows lie just outside a limit: 8 digits for an FPS ID, 7 characters for a mobile number
// that needs 8, and 6 for a phone number that needs 7. The German IBAN is well formed but fails
// for `FR`.
test.each<[string, Changes, string[]]>([
  ['HK', fps, []],
  ['HK', { ...fps, fpsId: '12345678' }, ['FpsId']],
  ['HK', { ...fps, fpsType: 'mobile' }, ['FpsMobile']],
  ['HK', { ...bank, currency: 'EUR' }, ['CrossBorder']],
  ['HK', { ...bank, phone: '123456', holderName: ' K ' }, ['AccountHolder', 'Phone']],
  ['CN', bank, ['AccountDetails']],
  ['SG', abroad('DBSSHKHH'), ['AccountDetails']],
  ['US', abroad('CHASUS33', { routingNumber: '021000022' }), ['AccountDetails']],
  ['FR', abroad('BNPAFRPP', { accountNumber: IBAN }), ['AccountDetails']],
  ['MO', { ...bank, attested: false }, ['CrossBorder', 'Ownership']],
])('in %s, %j has the problems %j', (code, changes, problems) => {
  // Compares whole lists, so the order of the problems is tested too.
  expect(accountProblems(filled(code, changes), 'Kenji Mori')).toEqual(
    problems.map((problem) => `coachWallet.validation${problem}`),
  );
});

test('always sends the common fields, and those for Hong Kong depend on the method', () => {
  const fieldsOf = (changes: Changes) => payoutAccountInput(filled('HK', changes)).fields;
  expect(fieldsOf({ city: 'Kutchan' })).toMatchObject({ beneficiary_city: 'Kutchan' });
  // Skips the 12 common fields, which come first. The number has to change whenever a common field
  // is added or removed.
  const ownKeys = (changes: Changes) => Object.keys(fieldsOf(changes)).slice(12).join(' ');
  expect(ownKeys(bank)).toBe('hk_path hk_bank_name hk_bank_code hk_account_number');
  expect(ownKeys(fps)).toBe('hk_path hk_fps_type hk_bank_code hk_bank_name hk_fps_id');
});

test('FPS supports only the two local currencies', () => {
  expect(offeredCurrencies(filled('HK', fps))).toEqual(['CNY', 'HKD']);
  // USD is not offered with FPS and falls back to HKD, while CNY is offered and stays.
  const after = (currency: string) => withHkMethod(filled('HK', { currency }), 'fps').currency;
  expect(['USD', 'CNY'].map(after)).toEqual(['HKD', 'CNY']);
});
