/*
 * Converts the values of the form into the request that saves an account. The fields common to all
 * countries are joined with those of the country's template, whose names carry a prefix of their
 * own. Values that the template does not use stay out, even if the form still holds them.
 */
import type { PayoutFields } from '../records/payoutAccountRecords';
import type { AccountValues } from './accountValues';
import type { PayoutTemplate } from './bankCountries';

export interface PayoutAccountInput {
  countryCode: string;
  template: PayoutTemplate;
  fields: PayoutFields;
}

/** Sent for every country, even when the form does not show these fields. */
const commonFields = (values: AccountValues): PayoutFields => ({
  payout_currency: values.currency,
  beneficiary_name: values.holderName,
  beneficiary_name_latin: values.latinName,
  beneficiary_phone: values.phone,
  beneficiary_address: values.address,
  beneficiary_city: values.city,
  beneficiary_postal_code: values.postalCode,
  bank_swift_bic: values.swift,
  bank_address: values.bankAddress,
  local_clearing_code: values.routingNumber,
  payment_purpose: 'professional_services',
  ownership_attested: String(values.attested),
});

/**
 * Typed by `PayoutTemplate`, so a new template does not compile until its fields are listed here.
 */
const TEMPLATE_FIELDS: Record<PayoutTemplate, (values: AccountValues) => PayoutFields> = {
  JP: (values) => ({
    jp_bank_code: values.bankCode,
    jp_bank_name: values.bankName,
    jp_branch: values.branch,
    jp_account_type: values.jpAccountType,
    jp_account_number: values.accountNumber,
    jp_holder_kana: values.holderKana,
  }),
  CN: (values) => ({
    cn_bank_code: values.bankCode,
    cn_bank_name: values.bankName,
    cn_account_number: values.accountNumber,
    // The server requires this field, despite its name.
    cn_branch_optional: values.branch,
  }),
  // `hk_path` names the method, and only the fields of that method follow. An account number typed
  // before switching to FPS is therefore not sent.
  HK: (values) =>
    values.hkMethod === 'fps'
      ? {
          hk_path: 'fps',
          hk_fps_type: values.fpsType,
          hk_bank_code: values.bankCode,
          hk_bank_name: values.bankName,
          hk_fps_id: values.fpsId,
        }
      : {
          hk_path: 'bank',
          hk_bank_name: values.bankName,
          hk_bank_code: values.bankCode,
          hk_account_number: values.accountNumber,
        },
  // The SWIFT code goes out twice, here and as `bank_swift_bic` among the common fields.
  MO: (values) => ({
    mo_bank_code: values.bankCode,
    mo_bank_name: values.bankName,
    mo_account_number: values.accountNumber,
    mo_swift_bic: values.swift,
  }),
  TW: (values) => ({
    tw_bank_name: values.bankName,
    tw_bank_code: values.bankCode,
    tw_branch: values.branch,
    tw_account_number: values.accountNumber,
  }),
  // Spreading `false` adds nothing, so `sg_bank_code` is absent, not empty, for other countries.
  INTL: (values) => ({
    ...(values.country.code === 'SG' && { sg_bank_code: values.bankCode }),
    intl_bank_name: values.bankName,
    intl_swift_bic: values.swift,
    intl_account_identifier: values.accountNumber,
    intl_bank_address: values.bankAddress,
  }),
};

export function payoutAccountInput(values: AccountValues): PayoutAccountInput {
  // The code and the template are both sent, because several countries share `INTL`.
  const { code: countryCode, template } = values.country;
  // The common fields come first, so a template would win if it used the same key. The tests also
  // rely on this order.
  const fields = { ...commonFields(values), ...TEMPLATE_FIELDS[template](values) };
  return { countryCode, template, fields };
}
