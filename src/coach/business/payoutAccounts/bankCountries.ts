import type { Locale } from '@/i18n/locales';

const PAYOUT_CURRENCIES = ['CNY', 'HKD', 'JPY', 'USD', 'EUR'] as const;

/** Determines the fields of an account and the names under which they are sent. */
export type PayoutTemplate = 'JP' | 'CN' | 'HK' | 'MO' | 'TW' | 'INTL';

export interface BankCountry {
  code: string;
  name: Record<Locale, string>;
  template: PayoutTemplate;
  /** True when banks are selected from the server's list; otherwise the name is typed. */
  hasCatalog: boolean;
  defaultCurrency: string;
  currencies: readonly string[];
}

const named = (en: string, simplified: string, traditional: string) => ({
  name: { en, 'zh-CN': simplified, 'zh-TW': traditional },
});
const only = (currency: string) => ({ defaultCurrency: currency, currencies: [currency] });
const allFrom = (first: string) => ({ defaultCurrency: first, currencies: PAYOUT_CURRENCIES });
const listed = (template: PayoutTemplate) => ({ template, hasCatalog: true });
const TYPED = { template: 'INTL', hasCatalog: false } as const;

const JAPAN = { code: 'JP', ...named('Japan', '日本', '日本'), ...listed('JP'), ...only('JPY') };

// prettier-ignore
export const PAYOUT_BANK_COUNTRIES: readonly BankCountry[] = [
  JAPAN,
  { code: 'CN', ...named('Mainland China', '中国大陆', '中國大陸'), ...listed('CN'), ...only('CNY') },
  { code: 'HK', ...named('Hong Kong', '中国香港', '中國香港'), ...listed('HK'), ...allFrom('HKD') },
  { code: 'MO', ...named('Macao', '中国澳门', '中國澳門'), ...listed('MO'), ...allFrom('HKD') },
  { code: 'TW', ...named('Taiwan', '中国台湾', '中國台灣'), ...listed('TW'), ...allFrom('USD') },
  { code: 'SG', ...named('Singapore', '新加坡', '新加坡'), ...listed('INTL'), ...allFrom('USD') },
  { code: 'US', ...named('United States', '美国', '美國'), ...TYPED, ...only('USD') },
  { code: 'FR', ...named('France', '法国', '法國'), ...TYPED, ...only('EUR') },
  { code: 'AT', ...named('Austria', '奥地利', '奧地利'), ...TYPED, ...only('EUR') },
  { code: 'IT', ...named('Italy', '意大利', '義大利'), ...TYPED, ...only('EUR') },
  { code: 'DE', ...named('Germany', '德国', '德國'), ...TYPED, ...only('EUR') },
];

/** Returns the country with this code, or Japan if it is unknown. */
export function bankCountryOf(code: string | undefined): BankCountry {
  return PAYOUT_BANK_COUNTRIES.find((country) => country.code === code) ?? JAPAN;
}

export function isPayoutCurrency(currency: string): boolean {
  return PAYOUT_CURRENCIES.some((known) => known === currency);
}
