import { useSyncExternalStore } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { openNotificationCenter } from '@/navigation/rootNavigation';
import {
  getNotificationBadgeSnapshot,
  subscribeNotificationBadge,
} from '@/notifications/notificationBadgeStore';
import { useAuth } from '@/session/AuthProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';

import { headerEnd } from './headerEdges';

/** Opens the notifications; a dot marks unread ones. Guests have no bell. */
export function NotificationBellButton() {
  const { t } = useI18n();
  const { user } = useAuth();
  const badge = useSyncExternalStore(subscribeNotificationBadge, getNotificationBadgeSnapshot);
  const styles = useStyles();
  if (!user) return null;

  const hasUnread = badge.ownerId === user.id && badge.unreadCount > 0;
  const title = t('navigation.notifications.title');
  return (
    <View style={headerEnd}>
      <IconButton
        icon="notifications-outline"
        label={hasUnread ? `${title}, ${t('navigation.notifications.unreadDotLabel')}` : title}
        onPress={openNotificationCenter}
      />
      {hasUnread ? <View aria-hidden style={styles.dot} /> : null}
    </View>
  );
}

const useStyles = createStyles(({ colors, radius }) => ({
  dot: {
    position: 'absolute',
    top: 9,
    right: 11,
    width: 9,
    height: 9,
    borderRadius: radius.full,
    backgroundColor: colors.danger,
    pointerEvents: 'none',
  },
}));
