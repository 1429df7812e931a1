import { View } from 'react-native';

import { fill } from '@/i18n/fill';
import { formatMoney } from '@/i18n/formatMoney';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';

import { errorCopy } from '../errorCopy';
import { offeredChannels } from '../model/coachOffer';
import { STEP } from '../model/wizardState';
import type { StepProps } from '../stepProps';
import { useWizardFields } from '../useBookingWizard';
import { PaymentChannels } from './PaymentChannels';
import { PointsSection } from './PointsSection';

export function ConfirmStep({ wizard, init }: StepProps) {
  const { t, locale } = useI18n();
  const { paymentChannel, pricing, pointsToUse } = useWizardFields(
    wizard,
    'paymentChannel',
    'pricing',
    'pointsToUse',
  );
  const charge = pricing?.stripeChargePreview;
  return (
    <>
      <SectionTitle
        icon="shield-checkmark"
        subtitle={t('booking.securePaymentHint')}
        title={t('booking.paymentOnlyTitle')}
        tone="success"
      />
      <Failures wizard={wizard} />
      <Card>
        <SectionTitle title={t('booking.paymentMethod')} variant="h3" />
        <PaymentChannels
          channels={offeredChannels(init)}
          onSelect={wizard.setPaymentChannel}
          selected={paymentChannel}
        />
        {charge ? (
          <AppText color="textSecondary" variant="caption">
            {fill(t('booking.checkoutCurrencyNote'), {
              amount: formatMoney(charge.chargeAmount, charge.checkoutCurrency, locale),
              currency: charge.checkoutCurrency,
            })}
          </AppText>
        ) : null}
      </Card>
      {pricing && pricing.maxPoints > 0 ? (
        <PointsSection onChange={wizard.setPointsToUse} pricing={pricing} value={pointsToUse} />
      ) : null}
    </>
  );
}

/** Shown first, because they would be off screen below the points on a small phone. */
function Failures({ wizard }: Pick<StepProps, 'wizard'>) {
  const { t, locale } = useI18n();
  const styles = useStyles();
  const { pricingError, submitError, stepIsComplete, earlierOrderId, slotSelectionStale } =
    useWizardFields(
      wizard,
      'slotSelectionStale',
      'pricingError',
      'submitError',
      'stepIsComplete',
      'earlierOrderId',
    );
  const taken = slotSelectionStale ? 'SLOT_TAKEN' : undefined;
  const texts = [taken, pricingError, submitError].flatMap((error) =>
    error ? errorCopy(error, t) : [],
  );
  if (texts.length === 0 || earlierOrderId) return null;
  return (
    <Notice text={[...new Set(texts)].join('\n')} tone="danger">
      <View style={styles.actions}>
        {/* Without a price, the booking cannot be submitted again. */}
        <AppButton
          disabled={!pricingError && !stepIsComplete}
          label={t('booking.retry')}
          onPress={pricingError ? wizard.retryStepRequests : () => void wizard.submit(locale)}
          size="sm"
          variant="secondary"
        />
        <AppButton
          label={t('booking.reselectSlot')}
          onPress={() => wizard.setStep(STEP.dateTime)}
          size="sm"
          variant="secondary"
        />
      </View>
    </Notice>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: spacing.space2,
    marginTop: spacing.space2,
  },
}));
