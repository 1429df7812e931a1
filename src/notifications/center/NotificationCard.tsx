/*
 * Draws one notification as a pressable row: a mark on the left, texts in the middle and an arrow
 * on the right. Two independent facts drive the look: whether the item is unread, and whether it
 * is critical. The card holds no state and fetches nothing. A press hands the whole item back
 * through the callback, and the card changes only when it is given a new item.
 */
import { memo } from 'react';
import { View } from 'react-native';

import { DAY_AND_TIME, formatInstant } from '@/domain/formatters';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { StatusPill } from '@/ui/content/StatusPill';
import { AppPressable } from '@/ui/controls/AppPressable';
import { phoneName } from '@/ui/controls/phoneName';
import { createStyles } from '@/ui/createStyles';
import { cardSurface, toneColors, useTheme } from '@/ui/theme';

import { CRITICAL_PRIORITY, type NotificationItem } from '../notificationCenterApi';

interface NotificationCardProps {
  item: NotificationItem;
  onOpen: (item: NotificationItem) => void;
}

/**
 * The memo works because marking copies only the items that change and the screen passes a
 * memoized callback, so the other cards keep equal props and are not drawn again.
 */
export const NotificationCard = memo(function NotificationCard({
  item,
  onOpen,
}: NotificationCardProps) {
  const { locale, t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  // A title of only spaces trims to an empty string, so this needs || rather than ?? to reach the
  // fallback.
  const title = item.title?.trim() || t('navigation.notifications.fallbackTitle');
  const time = formatInstant(item.createdAt, locale, DAY_AND_TIME);
  const isUnread = item.readAt === null;
  // Equality is enough because priorities are limited to 0 to 2 when they are read: a 5 from the
  // server arrives here as 2.
  const isCritical = item.priority === CRITICAL_PRIORITY;
  // Reading a critical item removes only its tint, as the icon and the pill depend on the priority
  // alone. Other items lose both tint and dot. The grouped line needs at least two events.
  return (
    <AppPressable
      {...phoneName(title, item.body ?? undefined)}
      onPress={() => onOpen(item)}
      style={[styles.card, isUnread && (isCritical ? styles.unreadCritical : styles.unread)]}
    >
      <View style={styles.mark}>
        {isCritical ? (
          <Icon color={colors.danger} name="alert-circle" size={18} />
        ) : (
          isUnread && <View style={styles.dot} testID="unread-dot" />
        )}
      </View>
      <View style={styles.texts}>
        <View style={styles.line}>
          <AppText style={styles.title} variant="h3">
            {title}
          </AppText>
          {isCritical ? (
            <StatusPill
              label={t('navigation.notifications.priorityCritical')}
              style={styles.pill}
              tone="danger"
            />
          ) : null}
        </View>
        {item.body ? (
          <AppText numberOfLines={3} style={styles.quiet} variant="small">
            {item.body}
          </AppText>
        ) : null}
        {item.eventCount > 1 ? (
          <View style={styles.line}>
            <Icon color={colors.textLink} name="layers-outline" size={14} />
            <AppText color="primary" variant="caption">
              {`${item.eventCount} ${t('navigation.notifications.groupedUpdates')}`}
            </AppText>
          </View>
        ) : null}
        {time ? (
          <AppText style={styles.quiet} variant="caption">
            {time}
          </AppText>
        ) : null}
      </View>
      <Icon color={colors.textSecondary} name="chevron-forward" size={18} />
    </AppPressable>
  );
});

/**
 * The unread styles follow the card style in the array, so their background wins. The mark keeps
 * its width of 18, the size of its icon, even when empty, so that all titles start at the same
 * place.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  card: {
    ...cardSurface,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
    padding: spacing.space3,
  },
  unread: { backgroundColor: toneColors.info.bg },
  unreadCritical: { backgroundColor: toneColors.danger.bg },
  // Has the height of the title's first line.
  mark: {
    alignSelf: 'flex-start',
    width: 18,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
  },
  dot: { width: 8, height: 8, borderRadius: radius.full, backgroundColor: colors.danger },
  texts: { flex: 1, gap: spacing.space1 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.space1 },
  pill: { borderWidth: 1, borderColor: toneColors.danger.border },
  title: { flexShrink: 1 },
  // The usual secondary text color is too light on the tinted backgrounds.
  quiet: { color: toneColors.neutral.text },
}));
