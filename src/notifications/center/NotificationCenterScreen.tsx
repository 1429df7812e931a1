/*
 * Shows the notification center behind a sign-in gate. The outer component settles who the user
 * is, and the inner one gets the list state from its hook and chooses between a spinner, an error
 * page and the list. Presses, refreshes and retries go back to that hook, so no list state is kept
 * here.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { redirectTo } from '@/navigation/redirectTo';
import { AuthGate } from '@/session/AuthGate';
import { useAuth } from '@/session/AuthProvider';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { RefreshableList } from '@/ui/lists/RefreshableList';
import { EmptyState } from '@/ui/states/EmptyState';
import { ErrorState } from '@/ui/states/ErrorState';
import { Spinner } from '@/ui/states/Spinner';

import { CenterFooter } from './CenterFooter';
import { CenterToolbar } from './CenterToolbar';
import { NotificationCard } from './NotificationCard';
import { useNotificationCenter } from './useNotificationCenter';

const THIS_PAGE = redirectTo({ tab: 'AccountTab', screen: 'NotificationCenter' });

/** Guests can only get here by a link, and must sign in first. */
export function NotificationCenterScreen() {
  // The inner component needs a user id for its hooks, so it is mounted only once there is a user.
  const { user, role } = useAuth();
  return (
    <AuthGate redirect={THIS_PAGE}>
      {user ? <Notifications role={role} userId={user.id} /> : null}
    </AuthGate>
  );
}

function Notifications({ userId, role }: { userId: string; role: string | null }) {
  const { t } = useI18n();
  const styles = useStyles();
  const center = useNotificationCenter(userId, role);
  const { items, run, failed } = center;

  // An error takes the whole page only while there is nothing to show. With items present, the
  // list stays and the toolbar is told of the failure.
  if (run === 'loading' || (failed && items.length === 0)) {
    return (
      <AppScreen style={styles.middle}>
        {run === 'loading' ? <Spinner size="large" /> : <ErrorState onRetry={center.reload} />}
      </AppScreen>
    );
  }

  // The list scrolls by itself, so the screen's own scrolling and padding are off and the padding
  // is in the content style. The footer appears only while a next page loads or after it failed,
  // and its retry asks for that page again, not for the whole list.
  return (
    <AppScreen padded={false} scroll={false}>
      <CenterToolbar failed={failed} onMarkAllRead={center.markAllRead} />
      <RefreshableList
        {...center.listProps}
        ListEmptyComponent={
          <EmptyState
            icon="notifications-outline"
            description={t('navigation.notifications.emptyBody')}
            title={t('navigation.notifications.emptyTitle')}
          />
        }
        ListFooterComponent={
          run === 'loadingMore' || center.nextPageFailed ? (
            <CenterFooter failed={center.nextPageFailed} onRetry={center.loadMore} />
          ) : null
        }
        contentContainerStyle={styles.content}
        data={items}
        keyExtractor={({ id }) => id}
        onEndReachedThreshold={0.35}
        onRefresh={center.reload}
        refreshing={run === 'refreshing'}
        renderItem={({ item }) => <NotificationCard item={item} onOpen={center.open} />}
      />
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  middle: { justifyContent: 'center' },
  content: { gap: spacing.space3, padding: spacing.space4 },
}));
