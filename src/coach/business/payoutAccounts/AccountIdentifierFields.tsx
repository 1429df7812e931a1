/*
 * Chooses the inputs that identify an account from the values of the form. FPS comes first, then
 * the template of the country decides between a plain account number and an international
 * identifier. The components hold no state and take no props: they read and change the values
 * through the form binding.
 */
import { withoutSpaces } from '@/domain/bankNumbers';
import { digitsOf } from '@/domain/digits';
import { useI18n } from '@/i18n/I18nProvider';

import { usesFps } from './accountValues';
import { ChipField, Field, useFormBinding } from './FormFields';

/**
 * Drops everything after the ninth digit: '12-3456-78901' becomes '123456789'.
 */
const nineDigits = (text: string) => digitsOf(text).slice(0, 9);

/**
 * The keys are the possible values of `fpsType`, so a new type needs an entry here as well as in
 * the options below. Only `fps_id` has a filter that keeps digits alone, which would destroy an
 * email address.
 */
const FPS_INPUTS = {
  fps_id: { keyboardType: 'number-pad', hint: 'coachWallet.fpsIdHint', filter: nineDigits },
  mobile: { keyboardType: 'phone-pad', hint: 'coachWallet.fpsMobileHint' },
  email: { keyboardType: 'default', hint: 'coachWallet.fpsEmailHint' },
} as const;

function FpsFields() {
  const { t } = useI18n();
  const { values, change } = useFormBinding();
  // `hint` is taken out because it is a message key that must be translated first; the rest goes
  // to the field as it is.
  const { hint, ...input } = FPS_INPUTS[values.fpsType];
  return (
    <>
      <ChipField
        label={t('coachWallet.fpsType')}
        onSelect={(fpsType) => change({ fpsType })}
        options={(['fps_id', 'mobile', 'email'] as const).map((value) => ({
          value,
          label: t(`coachWallet.fpsType_${value}`),
        }))}
        selected={values.fpsType}
      />
      <Field {...input} hint={t(hint)} label={t('coachWallet.fpsId')} name="fpsId" />
    </>
  );
}

/** The identifier of the account: its number, its IBAN or its FPS identifier. */
export function AccountIdentifierFields() {
  const { t } = useI18n();
  const { values } = useFormBinding();
  const { code, template } = values.country;
  // This must come before the template check, or an account that uses FPS would be asked for an
  // account number.
  if (usesFps(values)) return <FpsFields />;
  if (template !== 'INTL') {
    return (
      <Field
        filter={withoutSpaces}
        hint={code === 'JP' ? t('coachWallet.jpAccountNumberHint') : undefined}
        keyboardType={code === 'JP' || code === 'CN' ? 'number-pad' : 'default'}
        label={t('coachWallet.accountNumber')}
        name="accountNumber"
      />
    );
  }
  // Only the INTL template gets this far, so the routing number for 'US' depends on that country
  // having this template.
  return (
    <>
      <Field
        // Android duplicates letters that are changed to capitals during text composition.
        autoCapitalize="characters"
        filter={(text) => withoutSpaces(text).toUpperCase()}
        hint={t('coachWallet.intlAccountHint')}
        label={t('coachWallet.intlAccountIdentifier')}
        name="accountNumber"
      />
      {code === 'US' ? (
        <Field
          filter={nineDigits}
          hint={t('coachWallet.abaRoutingHint')}
          keyboardType="number-pad"
          label={t('coachWallet.abaRoutingNumber')}
          name="routingNumber"
        />
      ) : null}
    </>
  );
}
