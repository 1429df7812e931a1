import { memo } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { PhoneInput } from '@/ui/controls/PhoneInput';
import { createStyles } from '@/ui/createStyles';
import { CountryCodeButton } from '@/ui/overlays/CountryCodeButton';

import type { StepProps } from '../stepProps';
import { useWizardFields } from '../useBookingWizard';

export function PhoneField({ wizard, isValid }: Pick<StepProps, 'wizard'> & { isValid: boolean }) {
  const { t } = useI18n();
  const styles = useStyles();
  const { contactPhone } = useWizardFields(wizard, 'contactPhone');
  return (
    <View aria-label={t('booking.contactPhone')} role="group" style={styles.field}>
      <PhoneInput
        aria-label={t('booking.phoneLocalNumber')}
        countryCode={<CountryCode wizard={wizard} />}
        label={t('booking.contactPhone')}
        onChangeText={wizard.setContactPhone}
        placeholder={t('booking.phoneLocalNumber')}
        value={contactPhone}
      />
      {isValid ? null : (
        <AppText color="danger" variant="caption">
          {t('booking.contactPhoneInvalid')}
        </AppText>
      )}
    </View>
  );
}

const CountryCode = memo(function CountryCode({ wizard }: Pick<StepProps, 'wizard'>) {
  const { t } = useI18n();
  const { contactCountryCode } = useWizardFields(wizard, 'contactCountryCode');
  return (
    <CountryCodeButton
      code={contactCountryCode}
      label={t('booking.countryCodeTitle')}
      onSelect={(code) => wizard.setContactCountryCode(code)}
    />
  );
});

const useStyles = createStyles(({ spacing }) => ({ field: { gap: spacing.space1 } }));
