import { dotted } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { Card } from '@/ui/content/Card';
import { Icon } from '@/ui/content/Icon';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { Notice } from '@/ui/states/Notice';
import { useTheme } from '@/ui/theme';

import type { StepProps } from '../stepProps';
import { useWizardFields } from '../useBookingWizard';
import { NeedsSection } from './NeedsSection';
import { PhoneField } from './PhoneField';

export function BookingInfoStep({ wizard }: StepProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const { contactName, contactEmail, contactValidation } = useWizardFields(
    wizard,
    'contactName',
    'contactEmail',
    'contactValidation',
  );
  const { valid, nameValid, phoneValid, emailValid } = contactValidation;
  const missing = [
    t('booking.missingInfoTitle'),
    !nameValid && t('booking.contactName'),
    !phoneValid && t('booking.contactPhone'),
    !emailValid && t('booking.contactEmail'),
  ];
  return (
    <>
      <SectionTitle
        title={t('booking.bookingInfoTitle')}
        trailing={valid && <Icon color={colors.success} name="checkmark-circle" size={24} />}
      />
      {valid ? null : <Notice text={dotted(...missing)} tone="warning" />}
      <Card>
        <AppTextInput
          autoComplete="name"
          error={nameValid ? undefined : t('booking.contactNameInvalid')}
          label={t('booking.contactName')}
          onChangeText={wizard.setContactName}
          value={contactName}
        />
        <PhoneField isValid={phoneValid} wizard={wizard} />
        <AppTextInput
          autoCapitalize="none"
          autoComplete="email"
          autoCorrect={false}
          error={emailValid ? undefined : t('booking.contactEmailInvalid')}
          keyboardType="email-address"
          label={t('booking.contactEmail')}
          onChangeText={wizard.setContactEmail}
          value={contactEmail}
        />
      </Card>
      <NeedsSection wizard={wizard} />
    </>
  );
}
