import { memo, useState } from 'react';
import { Keyboard, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { createStyles } from '@/ui/createStyles';
import { CountryCodeSheet } from '@/ui/overlays/CountryCodeSheet';
import { useTheme } from '@/ui/theme';

import type { StepProps } from '../stepProps';
import { useWizardFields } from '../useBookingWizard';

export function PhoneField({ wizard, isValid }: Pick<StepProps, 'wizard'> & { isValid: boolean }) {
  const { t } = useI18n();
  const styles = useStyles();
  const { contactPhone } = useWizardFields(wizard, 'contactPhone');
  return (
    <View aria-label={t('booking.contactPhone')} role="group" style={styles.field}>
      <AppText style={styles.label} variant="small">
        {t('booking.contactPhone')}
      </AppText>
      <View style={styles.row}>
        <CountryCodeButton wizard={wizard} />
        <AppTextInput
          aria-label={t('booking.phoneLocalNumber')}
          autoComplete="tel-national"
          keyboardType="phone-pad"
          onChangeText={wizard.setContactPhone}
          placeholder={t('booking.phoneLocalNumber')}
          style={styles.number}
          value={contactPhone}
        />
      </View>
      {isValid ? null : (
        <AppText color="danger" variant="caption">
          {t('booking.contactPhoneInvalid')}
        </AppText>
      )}
    </View>
  );
}

const CountryCodeButton = memo(function CountryCodeButton({ wizard }: Pick<StepProps, 'wizard'>) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { contactCountryCode } = useWizardFields(wizard, 'contactCountryCode');
  const [choosing, setChoosing] = useState(false);
  return (
    <>
      <AppPressable
        aria-label={`${t('booking.countryCodeTitle')} ${contactCountryCode}`}
        onPress={() => {
          Keyboard.dismiss();
          setChoosing(true);
        }}
        style={styles.code}
      >
        <AppText color="primary" variant="h3">
          {contactCountryCode}
        </AppText>
        <Icon color={colors.textSecondary} name="chevron-down" size={16} />
      </AppPressable>
      <CountryCodeSheet
        onClose={() => setChoosing(false)}
        onSelect={(code) => {
          wizard.setContactCountryCode(code);
          setChoosing(false);
        }}
        selectedCode={contactCountryCode}
        visible={choosing}
      />
    </>
  );
});

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  field: { gap: spacing.space1 },
  label: { fontWeight: '600' },
  row: { flexDirection: 'row', gap: spacing.space2 },
  code: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space1,
    paddingHorizontal: spacing.space3,
    borderWidth: 1,
    borderColor: colors.controlBoundary,
    borderRadius: radius.md,
  },
  number: { flex: 1 },
}));
