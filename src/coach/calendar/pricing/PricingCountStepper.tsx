/*
 * Wraps Counter for a labelled count.
 */
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { Counter } from '@/ui/controls/Counter';

interface PricingCountStepperProps {
  label: string;
  value: number;
  min: number;
  max: number;
  onChange: (value: number) => void;
}

/**
 * The label goes into the names of both buttons, so that a screen reader can tell two steppers on
 * one screen apart.
 */
export function PricingCountStepper(stepper: PricingCountStepperProps) {
  const { t } = useI18n();
  const { label } = stepper;
  return (
    <Counter
      {...stepper}
      decreaseLabel={fill(t('coachLaunch.decreaseCount'), { label })}
      increaseLabel={fill(t('coachLaunch.increaseCount'), { label })}
    />
  );
}
