/*
 * Renders the second step of the account form, whose fields depend on the template of the chosen
 * country. The sections read the form through its binding, so choosing another country or method
 * changes the visible fields on the next render. What is shown here has to match what
 * `accountChecks` requires, or the user could not complete the form.
 */
import { swiftOf } from '@/domain/bankNumbers';
import { useI18n } from '@/i18n/I18nProvider';
import { Notice } from '@/ui/states/Notice';

import { AccountIdentifierFields } from './AccountIdentifierFields';
import { isCrossBorder, withHkMethod } from './accountValues';
import { BankNameField } from './BankNameField';
import { ChipField, Field, FormSectionTitle, useFormBinding } from './FormFields';

/**
 * Asks for what `hasCrossBorderDetails` checks, plus an optional postal code. The SWIFT filter
 * cuts the text at 11 characters, the longer of the two accepted lengths. Taiwan's branch is asked
 * for here, while Japan and China have theirs next to the bank name.
 */
function CrossBorderFields() {
  const { t } = useI18n();
  const { country } = useFormBinding().values;
  return (
    <>
      <Field
        autoCapitalize="words"
        label={t('coachWallet.beneficiaryNameLatin')}
        name="latinName"
      />
      <Field label={t('coachWallet.beneficiaryAddress')} name="address" />
      <Field label={t('coachWallet.beneficiaryCity')} name="city" />
      <Field
        hint={t('coachWallet.optional')}
        label={t('coachWallet.beneficiaryPostalCode')}
        name="postalCode"
        optional
      />
      <Field
        autoCapitalize="characters"
        filter={(text) => swiftOf(text).slice(0, 11)}
        hint={t('coachWallet.swiftHint')}
        label="SWIFT / BIC"
        name="swift"
      />
      {country.code === 'TW' && <Field label={t('coachWallet.branch')} name="branch" />}
      <Field
        filter={(text) => text.slice(0, 500)}
        label={t('coachWallet.bankAddress')}
        multiline
        name="bankAddress"
      />
    </>
  );
}

/** The account details that banks in the country require. */
export function DetailsSection({ onOpenPicker }: { onOpenPicker: () => void }) {
  const { t } = useI18n();
  // Changing the Hong Kong method goes through `withHkMethod`, because the currency may have to
  // change with it: USD becomes HKD for FPS, while CNY stays.
  const { values, change } = useFormBinding();
  // Selects the blocks below. For Japan, the account type values are themselves Japanese words
  // that are stored and sent as `jp_account_type`; only their labels are translated.
  const { template } = values.country;
  return (
    <>
      <FormSectionTitle
        description={t('coachWallet.accountDetailsHint')}
        number={2}
        title={t('coachWallet.accountDetails')}
      />
      {template === 'CN' && <Notice text={t('coachWallet.cnDebitHint')} />}
      {template === 'INTL' && <Notice text={t('coachWallet.intlIntro')} />}
      {template === 'HK' && (
        <ChipField
          label={t('coachWallet.hkMethod')}
          onSelect={(method) => change(withHkMethod(values, method))}
          options={[
            { value: 'bank', label: t('coachWallet.bankTransfer') },
            { value: 'fps', label: t('coachWallet.fps') },
          ]}
          selected={values.hkMethod}
        />
      )}
      <BankNameField onOpenPicker={onOpenPicker} />
      {(template === 'JP' || template === 'CN') && (
        <Field label={t('coachWallet.branch')} name="branch" />
      )}
      {template === 'JP' && (
        <ChipField
          label={t('coachWallet.jpAccountType')}
          onSelect={(jpAccountType) => change({ jpAccountType })}
          options={[
            { value: '普通', label: t('coachWallet.accountTypeNormal') },
            { value: '当座', label: t('coachWallet.accountTypeChecking') },
          ]}
          selected={values.jpAccountType}
        />
      )}
      <AccountIdentifierFields />
      {template === 'JP' && (
        <Field
          hint={t('coachWallet.holderKanaHint')}
          label={t('coachWallet.holderKana')}
          name="holderKana"
        />
      )}
      {isCrossBorder(values) && <CrossBorderFields />}
    </>
  );
}
