/*
 * Shows one setup task with an icon, a title, a status badge and a description. The task arrives
 * fully described, so this row only translates its texts and picks the layout. An open task
 * becomes a pressable row with a chevron, a locked one a plain view that ignores `onPress`.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon, type IconName } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { StatusPill } from '@/ui/content/StatusPill';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { cardSurface, toneColors, useTheme } from '@/ui/theme';

import type { SetupTask } from './setupTask';

/**
 * Other keys, such as "availability", fall back to the calendar icon. A completed task shows a
 * checkmark instead of its icon.
 */
const ICONS = new Map<string, IconName>([
  ['approval', 'shield-checkmark-outline'],
  ['profile', 'person-circle-outline'],
  ['pricing', 'pricetag-outline'],
]);

export function SetupTaskRow({ task, onPress }: { task: SetupTask; onPress: () => void }) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  // Shared by both layouts. A task can be complete and locked at once; it then shows the checkmark
  // and no lock, but still cannot be pressed.
  const content = (
    <>
      {task.complete ? (
        <IconDisc icon="checkmark" size={40} tone="success" />
      ) : (
        <IconDisc icon={ICONS.get(task.key) ?? 'calendar-outline'} size={40} />
      )}
      <View style={styles.texts}>
        <View style={styles.titleLine}>
          <AppText style={styles.title} variant="h3">
            {t(task.title)}
          </AppText>
          <StatusPill
            icon={task.locked && !task.complete ? 'lock-closed' : undefined}
            label={t(task.badge)}
            tone={task.tone}
          />
        </View>
        <AppText color="textSecondary" variant="caption">
          {t(task.description)}
        </AppText>
      </View>
    </>
  );
  return task.locked ? (
    <View accessible style={[styles.row, styles.locked]}>
      {content}
    </View>
  ) : (
    <AppPressable onPress={() => onPress()} style={[styles.row, styles.open]}>
      {content}
      <Icon color={colors.textSecondary} name="chevron-forward" size={CHEVRON} />
    </AppPressable>
  );
}

const CHEVRON = 18;

/**
 * A locked row has no chevron, so its end padding makes up for the 18 of the icon, the gap before
 * it and the normal padding. The texts thus end at the same place in both kinds of row.
 */
const useStyles = createStyles(({ radius, spacing }) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3, padding: spacing.space3 },
  open: cardSurface,
  locked: {
    paddingRight: CHEVRON + 2 * spacing.space3,
    borderWidth: 1,
    borderColor: toneColors.neutral.border,
    borderRadius: radius.lg,
    backgroundColor: toneColors.neutral.bg,
  },
  texts: { flex: 1, gap: spacing.space1 },
  titleLine: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.space1,
  },
  title: { flexShrink: 1 },
}));
