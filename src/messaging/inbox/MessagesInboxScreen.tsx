/*
 * Connects the toolbar, the notice and the rows to one inbox list. The filter and the submitted
 * search are kept here and passed to `useInbox`, whose list supplies the rows and the running
 * state. Pulling down reloads, and reaching the end loads more through a page guard.
 * `NoConversations` takes the place of the rows while there are none, so the first load, errors
 * and empty results are shown there.
 */
import { useCallback, useEffect, useState } from 'react';
import { View } from 'react-native';

import type { ScreenProps } from '@/navigation/routes';
import { useObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { RefreshableList } from '@/ui/lists/RefreshableList';
import { usePageGuard } from '@/ui/lists/usePageGuard';
import { Spinner } from '@/ui/states/Spinner';

import type { MessageThreadSummary, ThreadFilter } from '../messageTypes';
import { InboxNotice } from './InboxNotice';
import { InboxToolbar } from './InboxToolbar';
import { NoConversations } from './NoConversations';
import { ThreadRow } from './ThreadRow';
import { useInbox } from './useInbox';

/** The user's conversations, one row for each counterpart. */
export function MessagesInboxScreen({ navigation }: ScreenProps<'MessagesTab', 'ThreadList'>) {
  const styles = useStyles();
  const [filter, setFilter] = useState<ThreadFilter>('all');
  const [query, setQuery] = useState('');
  const inbox = useInbox(filter, query);
  const { items, run } = useObservableState(inbox.pages.state);
  const pages = usePageGuard(inbox.pages.loadMore);
  // A new filter or search calls for a new list, while the guard stays mounted, so it is reset for
  // the list that takes over.
  useEffect(() => pages.reset(), [pages, inbox]);

  const open = useCallback(
    ({ id, threadType, unread }: MessageThreadSummary) => {
      trackMobileEvent('message_thread_open', { thread_type: threadType, unread });
      // Otherwise `refreshUnlessFresh` would do nothing for up to 45 seconds after a load,
      // although the row may change once its thread has been opened.
      inbox.endFreshness();
      navigation.navigate('ThreadDetail', { id });
    },
    [inbox, navigation],
  );

  // `open` and this function keep their identity between renders, so that typing or loading does
  // not make the memoized rows render again.
  const renderRow = useCallback(
    ({ item }: { item: MessageThreadSummary }) => <ThreadRow onPress={open} row={item} />,
    [open],
  );

  // The list scrolls by itself, so the screen does not, and the toolbar and notice stay in place
  // above the rows.
  return (
    <AppScreen padded={false} scroll={false}>
      <View style={styles.head}>
        <InboxToolbar filter={filter} onFilter={setFilter} onSearch={setQuery} />
        <InboxNotice inbox={inbox} />
      </View>
      <RefreshableList
        {...pages.listProps}
        ListEmptyComponent={<NoConversations inbox={inbox} isSearch={query !== ''} />}
        ListFooterComponent={run === 'loadingMore' ? <Spinner style={styles.more} /> : null}
        contentContainerStyle={styles.content}
        data={items}
        initialNumToRender={8}
        keyExtractor={({ id }) => id}
        keyboardShouldPersistTaps="handled"
        maxToRenderPerBatch={8}
        onEndReachedThreshold={0.4}
        onRefresh={inbox.refresh}
        refreshing={run === 'refreshing'}
        removeClippedSubviews
        renderItem={renderRow}
        windowSize={3}
      />
    </AppScreen>
  );
}

/**
 * The single-sided paddings win over `padding`, which leaves `space2` plus `space1` between the
 * head and the first row.
 */
const useStyles = createStyles(({ spacing }) => ({
  head: { gap: spacing.space2, padding: spacing.space4, paddingBottom: spacing.space2 },
  content: { gap: spacing.space2, padding: spacing.space4, paddingTop: spacing.space1 },
  more: { padding: spacing.space3 },
}));
