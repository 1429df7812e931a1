/*
 * Lets a coach edit the hourly price of a private lesson and shows what the learner pays, the fee
 * and what the coach receives. The component keeps no state: the typed text comes in through the
 * inputs and goes back through onChange, so the outcome is calculated again in each render. While
 * the price is invalid, an error under the field takes the place of the outcome card.
 */
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';

import { OutcomeCard } from './OutcomeCard';
import { PricingAmountEditor } from './PricingAmountEditor';
import { calculatePricingEstimate, formatPricingAmount } from './pricingEstimate';
import { type PricingForm, pricingFaults } from './pricingInputs';

export function PrivatePricing({ inputs, policy, editable, onChange }: PricingForm) {
  const { t, locale } = useI18n();
  const { currency, commissionPercent: percent } = policy;
  // Checked against the private bounds of the policy; text that is not a whole number also counts
  // as invalid.
  const isInvalid = pricingFaults(inputs, policy).privatePrice;
  // Calculated even for invalid text, which is harmless because the card is hidden then. A price
  // of 5050 at 15 per cent gives a fee of 758 and leaves 4292.
  const estimate = calculatePricingEstimate(Number(inputs.privatePrice), percent);
  const money = (amount: number) => formatPricingAmount(amount, currency, locale);

  // Passes on only the changed field, so the group values stay as they are.
  function changePrice(privatePrice: string) {
    onChange({ privatePrice });
    trackMobileEvent('coach_pricing_edit', { model: 'private' });
  }

  return (
    <>
      <Card>
        <SectionTitle
          subtitle={t('coachLaunch.privateLessonHint')}
          title={t('coachLaunch.hourlyPrice')}
          variant="h3"
        />
        <PricingAmountEditor
          accessibilityLabel={t('coachLaunch.hourlyPrice')}
          currency={currency}
          editable={editable}
          error={isInvalid ? t('coachLaunch.privatePriceInvalid') : undefined}
          max={policy.private.maxJpy}
          min={policy.private.minJpy}
          onChange={changePrice}
          unitLabel={t('coachLaunch.perHour')}
          value={inputs.privatePrice}
        />
      </Card>
      {!isInvalid && (
        <OutcomeCard
          feeLine={fill(t('coachLaunch.feeInline'), { percent, amount: money(estimate.fee) })}
          first={[t('coachLaunch.studentPays'), money(estimate.studentPays)]}
          income={[t('coachLaunch.youReceive'), money(estimate.coachReceives)]}
        />
      )}
    </>
  );
}
