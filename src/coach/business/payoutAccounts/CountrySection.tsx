/*
 * Renders the first step of the account form: a choice of country, then the holder's name, the
 * phone and the currency. The text fields and the currency write straight to the form through its
 * binding. The country goes out through `onChoose` instead, because another country affects more
 * than one value.
 */
import { View } from 'react-native';

import { nationalityFlag } from '@/domain/nationalityFlag';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { toneColors, useTheme } from '@/ui/theme';

import { ChoiceGroup } from '../common/ChoiceGroup';
import { InlineChoice } from '../common/InlineChoice';
import { offeredCurrencies } from './accountValues';
import { type BankCountry, PAYOUT_BANK_COUNTRIES } from './bankCountries';
import { ChipField, Field, FormSectionTitle, useFormBinding } from './FormFields';

/** The country, the holder and the currency of the account. */
export function CountrySection({ onChoose }: { onChoose: (country: BankCountry) => void }) {
  const { locale, t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  // Comes from the context, so this section must be rendered inside the provider of
  // `FormBindingContext`; otherwise the hook throws.
  const { values, change } = useFormBinding();
  return (
    <>
      <FormSectionTitle
        description={t('coachWallet.countryHint')}
        number={1}
        title={t('coachWallet.country')}
      />
      <ChoiceGroup inline label={t('coachWallet.country')} titled={false}>
        {PAYOUT_BANK_COUNTRIES.map((country) => {
          const { code, name } = country;
          // Compares objects, not codes. The country in the form must therefore be an element of
          // `PAYOUT_BANK_COUNTRIES` itself; a copy with the same code would leave no choice
          // marked.
          const active = country === values.country;
          return (
            <InlineChoice
              key={code}
              active={active}
              label={name[locale]}
              onPress={() => onChoose(country)}
            >
              <AppText>{nationalityFlag(code)}</AppText>
              <View style={styles.texts}>
                <AppText color={active ? 'primary' : undefined} variant="small">
                  {name[locale]}
                </AppText>
                <View style={styles.foot}>
                  <AppText style={styles.code} variant="caption">
                    {code}
                  </AppText>
                  {active ? (
                    <Icon color={colors.primary} name="checkmark-circle" size={16} />
                  ) : null}
                </View>
              </View>
            </InlineChoice>
          );
        })}
      </ChoiceGroup>
      <Field
        hint={t('coachWallet.accountHolderBankRecordHint')}
        label={t('coachWallet.accountHolderBankRecord')}
        name="holderName"
      />
      <Field
        hint={t('coachWallet.phoneFormatHint')}
        keyboardType="phone-pad"
        label={t('coachWallet.beneficiaryPhone')}
        name="phone"
      />
      <ChipField
        label={t('coachWallet.payoutCurrency')}
        onSelect={(currency) => change({ currency })}
        options={offeredCurrencies(values).map((value) => ({ value, label: value }))}
        selected={values.currency}
      />
    </>
  );
}

/**
 * `flex: 1` gives the texts the width that remains beside the flag, so that `space-between` can
 * push the check mark to the far edge, away from the country code.
 */
const useStyles = createStyles(() => ({
  texts: { flex: 1 },
  foot: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  code: { color: toneColors.neutral.text },
}));
