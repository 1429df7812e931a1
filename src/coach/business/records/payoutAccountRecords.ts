import { type Fields, fieldsOf, textOf, textsOf } from '@/domain/fields';

export type PayoutFields = Readonly<Record<string, string>>;

export interface PayoutAccount {
  id: string;
  bankName: string;
  bankCountry: string;
  accountNumberMasked: string;
  accountHolder: string;
  isDefault: boolean;
  /** Lists include only the currency; a single account includes all saved fields. */
  fields: PayoutFields;
}

export interface PayoutBankOption {
  code: string;
  name: string;
  /** Search terms for the bank, already normalized for comparison. */
  aliases?: readonly string[] | undefined;
}

export function readPayoutAccount(account: Fields): PayoutAccount {
  const fields = Object.entries(fieldsOf(account.fields)).filter(
    (field): field is [string, string] => typeof field[1] === 'string',
  );
  return {
    id: textOf(account.id),
    bankName: textOf(account.bankName),
    bankCountry: textOf(account.bankCountry),
    accountNumberMasked: textOf(account.accountNumberMasked),
    accountHolder: textOf(account.accountHolder),
    isDefault: account.isDefault === true,
    fields: Object.fromEntries(fields),
  };
}

export const readBankOption = (bank: Fields): PayoutBankOption => ({
  code: textOf(bank.code),
  name: textOf(bank.name),
  aliases: textsOf(bank.aliases),
});

/** Returns the currency of the payouts to an account, or an empty text if there is none. */
export function payoutCurrencyOf({ fields }: PayoutAccount): string {
  return fields.payout_currency?.toUpperCase() ?? '';
}
