import { View } from 'react-native';

import { weekday } from '@/domain/dateKeys';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { ChoiceTile } from '@/ui/controls/ChoiceTile';
import { createStyles } from '@/ui/createStyles';
import { Rail } from '@/ui/lists/Rail';

import { Caption } from '../../common/Caption';
import { CountBadge } from '../../common/CountBadge';
import { slotsByDate } from '../../orderFormat';
import type { RescheduleState } from './RescheduleFlow';

interface RescheduleDateRailProps {
  state: RescheduleState;
  onSelect: (dateKey: string) => void;
}

export function RescheduleDateRail({ state, onSelect }: RescheduleDateRailProps) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const chosen = slotsByDate(state.chosen, state.zone);
  const { dates, selectedDate = '' } = state;
  return (
    <Rail place={Math.max(0, dates.indexOf(selectedDate)) / Math.max(1, dates.length - 1)}>
      <View
        aria-label={t('orders.reschedule.selectDateTitle')}
        role="radiogroup"
        style={styles.days}
      >
        {dates.map((date) => {
          const hasSlots = state.available.has(date);
          const isSelected = date === selectedDate;
          const count = chosen.get(date)?.length;
          return (
            <ChoiceTile
              key={date}
              checked={isSelected}
              disabled={!hasSlots && !state.loading}
              onPress={() => onSelect(date)}
              role="radio"
              style={styles.day}
            >
              <Caption color={isSelected ? 'primary' : 'textSecondary'}>
                {weekday(date, locale)}
              </Caption>
              <AppText color={isSelected ? 'primary' : 'textPrimary'} variant="h3">
                {Number(date.slice(-2))}
              </AppText>
              <View style={styles.mark}>
                {count ? <CountBadge count={count} look="chosen" /> : null}
                {!count && hasSlots ? <View style={styles.dot} /> : null}
              </View>
            </ChoiceTile>
          );
        })}
      </View>
    </Rail>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  days: { flexDirection: 'row', gap: spacing.space2 },
  day: {
    minWidth: 52,
    alignItems: 'center',
    paddingHorizontal: spacing.space1,
    paddingVertical: spacing.space1,
  },
  mark: { minHeight: 18, justifyContent: 'center' },
  dot: { width: 6, height: 6, borderRadius: radius.full, backgroundColor: colors.success },
}));
