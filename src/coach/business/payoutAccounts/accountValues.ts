import type { PayoutAccount } from '../records/payoutAccountRecords';
import { type BankCountry, bankCountryOf } from './bankCountries';

export type FpsType = 'fps_id' | 'mobile' | 'email';

/** The values of the form. Countries share these inputs, but send them under different names. */
export interface AccountValues {
  country: BankCountry;
  currency: string;
  holderName: string;
  phone: string;
  bankName: string;
  /** Empty when the bank's name was typed. */
  bankCode: string;
  /** True when the bank's name is typed although the country has a list of banks. */
  manualBank: boolean;
  branch: string;
  accountNumber: string;
  jpAccountType: '普通' | '当座';
  holderKana: string;
  hkMethod: 'bank' | 'fps';
  fpsType: FpsType;
  fpsId: string;
  routingNumber: string;
  latinName: string;
  address: string;
  city: string;
  postalCode: string;
  swift: string;
  bankAddress: string;
  attested: boolean;
}

function valuesOf(
  country: BankCountry,
  { fields, bankName: shownBankName, accountHolder }: SavedDetails,
): AccountValues {
  const first = (...keys: string[]) => keys.map((key) => fields[key]).find(Boolean) ?? '';
  const ofAny = (prefixes: string[], key: string) =>
    first(...prefixes.map((prefix) => `${prefix}_${key}`));
  const domestic = ['jp', 'cn', 'hk', 'mo', 'tw'];
  const bankName = ofAny([...domestic, 'intl'], 'bank_name') || shownBankName;
  const bankCode = ofAny([...domestic, 'sg'], 'bank_code');
  const fpsType = fields.hk_fps_type;
  return {
    country,
    currency: first('payout_currency') || country.defaultCurrency,
    holderName: first('beneficiary_name') || accountHolder,
    phone: first('beneficiary_phone'),
    bankName,
    bankCode,
    manualBank: bankName !== '' && bankCode === '',
    branch: first('jp_branch', 'cn_branch_optional', 'tw_branch'),
    accountNumber: ofAny(domestic, 'account_number') || first('intl_account_identifier'),
    jpAccountType: fields.jp_account_type === '当座' ? '当座' : '普通',
    holderKana: first('jp_holder_kana'),
    hkMethod: fields.hk_path === 'fps' ? 'fps' : 'bank',
    fpsType: fpsType === 'mobile' || fpsType === 'email' ? fpsType : 'fps_id',
    fpsId: first('hk_fps_id'),
    routingNumber: first('local_clearing_code'),
    latinName: first('beneficiary_name_latin'),
    address: first('beneficiary_address'),
    city: first('beneficiary_city'),
    postalCode: first('beneficiary_postal_code'),
    swift: first('bank_swift_bic', 'intl_swift_bic', 'mo_swift_bic'),
    bankAddress: first('bank_address', 'intl_bank_address'),
    attested: fields.ownership_attested === 'true',
  };
}

type SavedDetails = Pick<PayoutAccount, 'fields' | 'bankName' | 'accountHolder'>;

export function emptyAccountValues(country: BankCountry, holderName = ''): AccountValues {
  return valuesOf(country, { fields: {}, bankName: '', accountHolder: holderName });
}

export function savedAccountValues(account: PayoutAccount): AccountValues {
  return valuesOf(bankCountryOf(account.bankCountry), account);
}

/**
 * True for Hong Kong's instant payments (FPS), which use an identifier instead of a bank account.
 */
export function usesFps({ country, hkMethod }: AccountValues): boolean {
  return country.code === 'HK' && hkMethod === 'fps';
}

const isLocalInHongKong = (currency: string) => currency === 'HKD' || currency === 'CNY';

export function offeredCurrencies(values: AccountValues): readonly string[] {
  const { currencies } = values.country;
  return usesFps(values) ? currencies.filter(isLocalInHongKong) : currencies;
}

export function withHkMethod(values: AccountValues, hkMethod: AccountValues['hkMethod']) {
  const keepsCurrency = hkMethod === 'bank' || isLocalInHongKong(values.currency);
  return { hkMethod, currency: keepsCurrency ? values.currency : 'HKD' };
}

/** International transfers require the holder's address and the bank's SWIFT code. */
export function isCrossBorder({ country, hkMethod, currency }: AccountValues): boolean {
  if (country.template === 'HK') return hkMethod === 'bank' && !isLocalInHongKong(currency);
  return country.template !== 'JP' && country.template !== 'CN';
}
