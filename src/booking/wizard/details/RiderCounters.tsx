import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, useTheme } from '@/ui/theme';

import { riderComposition } from '../lessonTexts';
import type { StepProps } from '../stepProps';
import { useWizardFields } from '../useBookingWizard';

export function RiderCounters({ wizard }: Pick<StepProps, 'wizard'>) {
  const { t, locale } = useI18n();
  const counts = useWizardFields(wizard, 'adultCount', 'childCount', 'riders', 'maxBookableRiders');
  const limits = {
    isLastRider: counts.riders === 1,
    isFull: counts.riders >= counts.maxBookableRiders,
  };
  return (
    <>
      <SectionTitle
        title={t('booking.riders')}
        trailing={
          <AppText color="textSecondary" variant="caption">
            {riderComposition(counts, t, locale)}
          </AppText>
        }
        variant="h3"
      />
      <RiderCounter
        {...limits}
        hint={t('booking.adultRidersHint')}
        label={t('booking.adultRiders')}
        onChange={wizard.setAdultCount}
        value={counts.adultCount}
      />
      <RiderCounter
        {...limits}
        hint={t('booking.childRidersHint')}
        label={t('booking.childRiders')}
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

function RiderCounter({ label, hint, value, isLastRider, isFull, onChange }: RiderCounterProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  const button = { color: colors.textLink, style: styles.button };
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <AppText variant="h3">{label}</AppText>
        <AppText color="textSecondary" variant="caption">
          {hint}
        </AppText>
      </View>
      <IconButton
        {...button}
        disabled={value === 0 || isLastRider}
        icon="remove"
        label={`${label} -`}
        onPress={() => onChange(value - 1)}
      />
      <View aria-live="polite">
        <AppText style={styles.value} variant="h2">
          {value}
        </AppText>
      </View>
      <IconButton
        {...button}
        disabled={isFull}
        icon="add"
        label={`${label} +`}
        onPress={() => onChange(value + 1)}
      />
    </View>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space1,
    paddingTop: spacing.space3,
    borderTopWidth: 1,
    borderTopColor: colors.border,
  },
  texts: { flex: 1 },
  button: { backgroundColor: surfaceColors.selected },
  value: { minWidth: 28, textAlign: 'center', fontVariant: ['tabular-nums'] },
}));
