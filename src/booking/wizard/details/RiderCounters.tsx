import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { Counter } from '@/ui/controls/Counter';
import { createStyles } from '@/ui/createStyles';

import { riderComposition } from '../lessonTexts';
import type { StepProps } from '../stepProps';
import { useWizardFields } from '../useBookingWizard';

export function RiderCounters({ wizard }: Pick<StepProps, 'wizard'>) {
  const { t, locale } = useI18n();
  const counts = useWizardFields(
    wizard,
    'adultCount',
    'childCount',
    'riders',
    'maxBookableRiders',
    'takesChildrenFromAdults',
  );
  const isLastRider = counts.riders === 1;
  const isFull = counts.riders >= counts.maxBookableRiders;
  const hasRoomForChild = !isFull || (counts.takesChildrenFromAdults && counts.adultCount > 0);
  return (
    <>
      <SectionTitle
        subtitle={t('booking.ridersHint')}
        title={t('booking.riders')}
        trailing={
          <AppText color="textSecondary" variant="caption">
            {riderComposition(counts, t, locale)}
          </AppText>
        }
        variant="h3"
      />
      <RiderCounter
        hint={t('booking.adultRidersHint')}
        label={t('booking.adultRiders')}
        isFull={isFull}
        isLastRider={isLastRider}
        onChange={wizard.setAdultCount}
        value={counts.adultCount}
      />
      <RiderCounter
        hint={t('booking.childRidersHint')}
        label={t('booking.childRiders')}
        isFull={!hasRoomForChild}
        isLastRider={isLastRider}
        onChange={wizard.setChildCount}
        value={counts.childCount}
      />
    </>
  );
}

interface RiderCounterProps {
  label: string;
  hint: string;
  value: number;
  isLastRider: boolean;
  isFull: boolean;
  onChange: (value: number) => void;
}

function RiderCounter({ isLastRider, isFull, ...counter }: RiderCounterProps) {
  const styles = useStyles();
  const { label, value } = counter;
  return (
    <Counter
      {...counter}
      decreaseLabel={`${label} -`}
      increaseLabel={`${label} +`}
      max={isFull ? value : Infinity}
      min={isLastRider ? value : 0}
      style={styles.row}
    />
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  row: { paddingTop: spacing.space3, borderTopWidth: 1, borderTopColor: colors.border },
}));
