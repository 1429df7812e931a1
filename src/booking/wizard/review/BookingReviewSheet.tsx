import { View } from 'react-native';

import { LEGAL_POLICY_DOCUMENT_TYPES, type LegalDocumentType } from '@/domain/legal/legalPolicy';
import { useI18n } from '@/i18n/I18nProvider';
import { rootNavigationRef } from '@/navigation/rootNavigation';
import { AppText } from '@/ui/content/AppText';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { AppButton } from '@/ui/controls/AppButton';
import { AppPressable } from '@/ui/controls/AppPressable';
import { CheckRow } from '@/ui/controls/CheckRow';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';

import { IconTextRow } from '../../IconTextRow';
import type { StepProps } from '../stepProps';
import { useWizardFields } from '../useBookingWizard';
import { BookingTicket } from './BookingTicket';
import { isFreeCancelOver, policyDeadlineCopy } from './policyTexts';

const DOCUMENT_LINKS = [
  ['risk', 'booking.readRiskTerms'],
  ['terms', 'booking.readPlatformTerms'],
  ['privacy', 'agreement.privacyTitle'],
] as const;

interface BookingReviewSheetProps extends StepProps {
  visible: boolean;
  onClose: () => void;
  onConfirm: () => void;
}

/** Shows the lesson, its deadlines and the three agreements before the payment step. */
export function BookingReviewSheet({
  wizard,
  init,
  visible,
  onClose,
  onConfirm,
}: BookingReviewSheetProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const { legalAcknowledgements } = useWizardFields(wizard, 'legalAcknowledgements');
  const agreed = LEGAL_POLICY_DOCUMENT_TYPES.every((type) => legalAcknowledgements[type]);
  const read = (type: LegalDocumentType) => {
    onClose();
    rootNavigationRef.navigate('Legal', { type });
  };
  return (
    <BottomSheet
      closeButton
      closeLabel={t('booking.dismiss')}
      footer={
        <View style={styles.footer}>
          {agreed ? null : (
            <AppText color="textSecondary" style={styles.hint} variant="caption">
              {t('booking.reviewAgreementHint')}
            </AppText>
          )}
          <AppButton
            disabled={!agreed}
            label={t('booking.continueToPayment')}
            onPress={onConfirm}
          />
        </View>
      }
      maxHeightShare={0.92}
      onClose={onClose}
      subtitle={t('booking.reviewSheetSubtitle')}
      title={t('booking.reviewSheetTitle')}
      visible={visible}
    >
      <BookingTicket wizard={wizard} />
      <Deadlines init={init} wizard={wizard} />
      <View style={styles.agreements}>
        <SectionTitle title={t('booking.reviewAgreementTitle')} variant="h3" />
        {LEGAL_POLICY_DOCUMENT_TYPES.map((type) => (
          <CheckRow
            key={type}
            checked={legalAcknowledgements[type]}
            label={t(`agreement.${type}Title`)}
            onChange={() => wizard.toggleLegalAcknowledgement(type)}
          />
        ))}
        <View style={styles.links}>
          {DOCUMENT_LINKS.map(([type, label]) => (
            <AppPressable key={type} onPress={() => read(type)} role="link">
              <AppText color="primary" style={styles.link} variant="caption">
                {t(label)}
              </AppText>
            </AppPressable>
          ))}
        </View>
      </View>
    </BottomSheet>
  );
}

function Deadlines({ wizard, init }: StepProps) {
  const { t } = useI18n();
  const { selectedSlots, timeZone } = useWizardFields(wizard, 'selectedSlots', 'timeZone');
  const isOver = isFreeCancelOver(selectedSlots, init.coach);
  return (
    <>
      <IconTextRow
        body={
          isOver
            ? t('orders.detail.freeCancelOver')
            : policyDeadlineCopy(selectedSlots, init.coach, timeZone, t, 'cancel')
        }
        icon="refresh-circle-outline"
        title={t('booking.cancellationTitle')}
        {...(isOver && { tone: 'warning', bodyTone: 'warning' })}
      />
      <IconTextRow
        body={policyDeadlineCopy(selectedSlots, init.coach, timeZone, t, 'reschedule')}
        icon="calendar-outline"
        title={t('booking.rescheduleTitle')}
      />
    </>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  agreements: { paddingTop: spacing.space3, borderTopWidth: 1, borderTopColor: colors.border },
  links: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.space3 },
  link: { textDecorationLine: 'underline' },
  footer: { gap: spacing.space2 },
  hint: { textAlign: 'center' },
}));
