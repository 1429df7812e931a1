import { StyleSheet, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon, type IconName } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { cardSurface, useTheme } from '@/ui/theme';

import {
  countWorkspaceActions,
  firstPendingPage,
  selectTodayLessons,
} from './coachWorkspaceSelectors';
import type { DashboardPartProps } from './dashboardActions';

interface SummaryStatProps {
  icon: IconName;
  value: string;
  label: string;
  onPress: () => void;
  last?: boolean;
}

function SummaryStat({ icon, value, label, onPress, last = false }: SummaryStatProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable
      aria-label={`${label} ${value}`}
      onPress={() => onPress()}
      style={[styles.stat, !last && styles.divided]}
    >
      <AppText color="textSecondary" numberOfLines={1} variant="caption">
        {label}{' '}
      </AppText>
      <AppText numberOfLines={1} style={styles.value} variant="h2">
        {value}
      </AppText>
      <Icon color={colors.primary} name={icon} />
    </AppPressable>
  );
}

export function SummaryStrip({ record: { tasks, todaySchedule }, actions }: DashboardPartProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const countSuffix = tasks.countsCapped ? '+' : '';
  return (
    <View style={styles.strip}>
      <SummaryStat
        icon="snow-outline"
        label={t('coachOperations.summaryToday')}
        onPress={actions.openSchedule}
        value={`${selectTodayLessons(todaySchedule, Infinity).length}`}
      />
      <SummaryStat
        icon="checkmark-done-outline"
        label={t('coachOperations.summaryActions')}
        onPress={actions[firstPendingPage(tasks)]}
        value={`${countWorkspaceActions(tasks)}${countSuffix}`}
      />
      <SummaryStat
        icon="chatbubble-ellipses-outline"
        label={t('coachOperations.summaryMessages')}
        last
        onPress={actions.openMessages}
        value={`${tasks.unreadMessageCount}${countSuffix}`}
      />
    </View>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  strip: { ...cardSurface, flexDirection: 'row', paddingVertical: spacing.space3 },
  // Screen readers read the label first, although it is displayed below the value.
  stat: {
    flex: 1,
    flexDirection: 'column-reverse',
    alignItems: 'center',
    paddingHorizontal: spacing.space1,
  },
  divided: { borderRightWidth: StyleSheet.hairlineWidth, borderColor: colors.border },
  value: { fontVariant: ['tabular-nums'] },
}));
