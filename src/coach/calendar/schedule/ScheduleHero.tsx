/*
 * Shows how many slots are booked and available, together with the time zone of the schedule. The
 * counts come from the caller, and a placeholder stands in while there are none. Both numbers are
 * drawn by the same local function, so they can't differ in look.
 */
import { View } from 'react-native';

import { NO_VALUE } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { DetailPill } from '@/ui/content/DetailPill';
import { HeroPanel } from '@/ui/content/HeroPanel';
import { createStyles } from '@/ui/createStyles';
import { veilColors } from '@/ui/theme';

import { STATUS_TEXTS } from '../statusLabel';

interface ScheduleHeroProps {
  /** Undefined until the slots of the visible days have loaded. */
  counts: Record<'booked' | 'available', number> | undefined;
  zone: string;
}

export function ScheduleHero({ counts, zone }: ScheduleHeroProps) {
  const { t } = useI18n();
  const styles = useStyles();
  // Number and caption form one accessible element, so a screen reader reads them together. A
  // count of 0 is shown as 0; only missing counts give the placeholder.
  const count = (status: 'booked' | 'available') => (
    <View accessible>
      <AppText style={styles.text} variant="h1">
        {counts?.[status] ?? NO_VALUE}
      </AppText>
      <AppText style={styles.text} variant="caption">
        {t(STATUS_TEXTS[status])}
      </AppText>
    </View>
  );
  return (
    <HeroPanel>
      <View style={styles.row}>
        {count('booked')}
        <View style={styles.divider} />
        {count('available')}
        <DetailPill icon="globe-outline" label={zone} style={styles.zone} tone="onDark" />
      </View>
    </HeroPanel>
  );
}

/**
 * The divider has no height of its own and stretches to that of the row. The automatic margin
 * pushes the zone to the far end.
 */
const useStyles = createStyles(({ colors, spacing }) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.space4 },
  text: { color: colors.textOnPrimary },
  divider: { alignSelf: 'stretch', width: 1, backgroundColor: veilColors.onDark },
  zone: { marginLeft: 'auto' },
}));
