/*
 * Lets a coach turn group lessons on and set their price per person and class size. The switch
 * decides whether the terms or a hint are shown, and turning it off changes only groupEnabled, so
 * the other group inputs stay in the form. The terms work on numbers parsed from the text inputs
 * and send each change back as text through onChange. The income card follows from the same
 * numbers and appears only while the group price and size have no fault.
 */
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { AppSwitch } from '@/ui/controls/AppSwitch';
import { Notice } from '@/ui/states/Notice';

import { OutcomeCard } from './OutcomeCard';
import { PricingAmountEditor } from './PricingAmountEditor';
import { PricingCountStepper } from './PricingCountStepper';
import { calculatePricingEstimate, formatPricingAmount } from './pricingEstimate';
import { GROUP_SIZES, parsedInputs, pricingFaults, type PricingForm } from './pricingInputs';

export function GroupPricing(form: PricingForm) {
  const { t } = useI18n();
  const { inputs, onChange } = form;
  return (
    <>
      <Card>
        <SectionTitle
          icon="people-outline"
          subtitle={t('coachLaunch.enableGroupHint')}
          title={t('coachLaunch.enableGroup')}
          trailing={
            <AppSwitch
              label={t('coachLaunch.enableGroup')}
              onChange={(groupEnabled) => onChange({ groupEnabled })}
              value={inputs.groupEnabled}
            />
          }
          variant="h3"
        />
      </Card>
      {inputs.groupEnabled ? (
        <GroupTerms {...form} />
      ) : (
        <Notice text={t('coachLaunch.groupDisabledHint')} />
      )}
    </>
  );
}

function GroupTerms({ inputs, policy, editable, onChange }: PricingForm) {
  const { t, locale } = useI18n();
  const { currency, commissionPercent: percent } = policy;
  // Group faults are raised only while groups are enabled, which holds wherever these terms are
  // shown.
  const faults = pricingFaults(inputs, policy);
  const { groupPriceJpy, minGroupSize: min, maxGroupSize: max } = parsedInputs(inputs);
  // The estimate is for one person. Income for a class is the share the coach receives times the
  // number of people, while the fee line keeps the fee per person.
  const { fee, coachReceives } = calculatePricingEstimate(groupPriceJpy, percent);
  const money = (amount: number) => formatPricingAmount(amount, currency, locale);
  // Returns a label with the count filled in, and the formatted income. If the coach receives 4250
  // per person, a count of 4 gives 17000. The const assertion keeps the result a pair, as
  // OutcomeCard requires, where a plain array type would not fit.
  const incomeWith = (text: string, count: number) =>
    [fill(text, { count }), money(coachReceives * count)] as const;
  // Each stepper is bounded by the other value, so that the minimum size cannot be stepped above
  // the maximum. With sizes 2 and 4, the lower bound of the second stepper is at least 2. Math.max
  // keeps both bounds from falling below GROUP_SIZES.min.
  return (
    <>
      <Card>
        <PricingAmountEditor
          accessibilityLabel={t('coachLaunch.groupPrice')}
          currency={currency}
          editable={editable}
          error={faults.groupPrice ? t('coachLaunch.groupPriceOutOfRange') : undefined}
          max={policy.group.maxJpy}
          min={policy.group.minJpy}
          onChange={(groupPrice) => onChange({ groupPrice })}
          unitLabel={t('coachLaunch.perPersonPerHourShort')}
          value={inputs.groupPrice}
        />
      </Card>
      <Card>
        <SectionTitle title={t('coachLaunch.groupSizeTitle')} variant="h3" />
        <PricingCountStepper
          label={t('coachLaunch.minGroupSizeCompact')}
          max={Math.max(GROUP_SIZES.min, max)}
          min={GROUP_SIZES.min}
          onChange={(count) => onChange({ minGroupSize: `${count}` })}
          value={min}
        />
        <PricingCountStepper
          label={t('coachLaunch.maxGroupSizeCompact')}
          max={GROUP_SIZES.max}
          min={Math.max(GROUP_SIZES.min, min)}
          onChange={(count) => onChange({ maxGroupSize: `${count}` })}
          value={max}
        />
        {faults.groupSize && (
          <AppText color="danger" variant="caption">
            {t('coachLaunch.groupSizeInvalid')}
          </AppText>
        )}
      </Card>
      {!faults.groupPrice && !faults.groupSize && (
        <OutcomeCard
          feeLine={fill(t('coachLaunch.groupFeeInline'), { percent, amount: money(fee) })}
          first={incomeWith(t('coachLaunch.minimumClassIncomeCompact'), min)}
          income={incomeWith(t('coachLaunch.maximumClassIncome'), max)}
        />
      )}
    </>
  );
}
