/*
 * Shows the title of the visible period between two arrows, with a link back to today below the
 * title. It knows neither the dates nor the view mode: it only reports a direction or the wish to
 * return, and the caller works out the new period and its title.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppPressable } from '@/ui/controls/AppPressable';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors } from '@/ui/theme';

interface PeriodToolbarProps {
  title: string;
  /**
   * One step back or forward; how many days that means is up to the caller.
   */
  onMove: (step: -1 | 1) => void;
  onToday: () => void;
}

export function PeriodToolbar({ title, onMove, onToday }: PeriodToolbarProps) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <View style={styles.bar}>
      <IconButton
        icon="chevron-back"
        label={t('coachSchedule.previous')}
        onPress={() => onMove(-1)}
        style={styles.arrow}
      />
      <View style={styles.middle}>
        <AppText role="heading" variant="h3">
          {title}
        </AppText>
        <AppPressable hitSlop={12} onPress={onToday}>
          <AppText color="primary" variant="small">
            {t('coachSchedule.today')}
          </AppText>
        </AppPressable>
      </View>
      <IconButton
        icon="chevron-forward"
        label={t('coachSchedule.next')}
        onPress={() => onMove(1)}
        style={styles.arrow}
      />
    </View>
  );
}

/**
 * The middle takes all the free width, which keeps the arrows at the edges however long the title
 * is.
 */
const useStyles = createStyles(({ shadows }) => ({
  bar: { flexDirection: 'row', alignItems: 'center' },
  middle: { flex: 1, alignItems: 'center' },
  arrow: { backgroundColor: surfaceColors.card, ...shadows.sm },
}));
