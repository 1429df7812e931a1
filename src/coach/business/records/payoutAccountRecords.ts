import { type Fields, fieldsOf, textOf, textsOf } from '@/domain/fields';

export type PayoutFields = Readonly<Record<string, string>>;

export interface PayoutAccount {
  id: string;
  bankName: string;
  bankCountry: string;
  accountNumberMasked: string;
  accountHolder: string;
  isDefault: boolean;
  /** In a list only the currency; an account that is read by itself has all that was saved. */
  fields: PayoutFields;
}

export interface PayoutBankOption {
  code: string;
  name: string;
  /** What it is found by, already in the form in which a search is compared. */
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

/** The currency that an account receives; empty when it names none. */
export function payoutCurrencyOf({ fields }: PayoutAccount): string {
  return fields.payout_currency?.toUpperCase() ?? '';
}
