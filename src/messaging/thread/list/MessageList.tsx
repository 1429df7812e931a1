/*
 * Shows the loaded messages together with the unsent texts in an inverted list with date rows. The
 * page and the text outbox provide the data, and scrolling reports back to the visit whether the
 * reader is at the newest end. The visit in turn decides whether a new message scrolls the list.
 * Older pages are loaded through the page guard's list props.
 */
import { useCallback, useEffect, useMemo, useRef } from 'react';
import {
  FlatList,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
} from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';
import { KEEPS_CELLS } from '@/ui/lists/keepsCells';
import { KEYBOARD_SCROLLING } from '@/ui/lists/keyboardScrolling';
import { usePageGuard } from '@/ui/lists/usePageGuard';
import { Spinner } from '@/ui/states/Spinner';

import type { MessageThreadPage, ThreadMessage } from '../../messageTypes';
import type { Conversation } from '../Conversation';
import { messageIdentity } from '../mergeMessages';
import { contextOfOrder, orderLabel } from '../orderContexts';
import { useReport } from '../useReport';
import { MessageBubble } from './MessageBubble';
import { shownMessages, withDates } from './shownMessages';

/** If the list is no further than this from its end, it scrolls to new messages. */
const END_THRESHOLD = 80;
/**
 * In an inverted list the top is the newest end. Within 80 points of it the list follows new rows,
 * and further away it holds the reader's place.
 */
const KEEPS_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: END_THRESHOLD };

interface MessageListProps {
  conversation: Conversation;
  page: MessageThreadPage;
  /** Shows only this booking's messages. */
  orderId: string | undefined;
  loadingOlder: boolean;
  onRetry: (message: ThreadMessage) => void;
  onDiscard: (message: ThreadMessage) => void;
}

/**
 * A date row is its own key, so the same date text must not occur twice in the list.
 */
const rowKey = (row: ThreadMessage | string) =>
  typeof row === 'string' ? row : messageIdentity(row);

/**
 * The list is inverted, so that it opens at the newest message and older pages do not move what is
 * shown.
 */
export function MessageList({
  conversation,
  page,
  orderId,
  loadingOlder,
  onRetry,
  onDiscard,
}: MessageListProps) {
  const { locale } = useI18n();
  const styles = useStyles();
  const ask = useReport();
  const { userId, threadId, visit } = conversation;
  const { texts } = useObservableState(conversation.texts.state);
  const messages = useMemo(
    () => shownMessages(page, texts, userId, orderId),
    [page, texts, userId, orderId],
  );
  // Messages run from oldest to newest, but an inverted list draws its first row at the bottom.
  // The rows [date, 1, 2] become [2, 1, date], which puts the date above its messages.
  const rows = useMemo(() => withDates(messages, locale).reverse(), [messages, locale]);
  const older = usePageGuard(visit.loadOlder);

  const list = useRef<FlatList<ThreadMessage | string>>(null);
  // This handler replaces the one from the guard's props, so it must pass the event on. Offset 0
  // is the newest message: 60 counts as at the end, 100 does not.
  const onScroll = (event: NativeSyntheticEvent<NativeScrollEvent>) => {
    visit.setAtEnd(event.nativeEvent.contentOffset.y <= END_THRESHOLD);
    older.listProps.onScroll?.(event);
  };
  const { scrollsToEnd } = useObservableState(visit.state);
  // Must stay above the scrolling effect, because effects run in order and that one asks the visit
  // whether the end is shown.
  useEffect(() => visit.setAtEnd(true), [scrollsToEnd, visit]);
  const newest = messages.at(-1);
  const newestKey = newest && messageIdentity(newest);
  // Older pages leave the newest key as it is, so loading them does not scroll.
  useEffect(() => {
    if (visit.showsEnd()) list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [newestKey, scrollsToEnd, visit]);

  // A page can hold messages of related threads, so the report names the message's own thread if
  // it has one.
  const report = useCallback(
    ({ id, threadId: own }: ThreadMessage) => void ask(own || threadId, id),
    [ask, threadId],
  );

  // Taken out of the page so that a new page with the same contexts does not create a new render
  // function.
  const { orderContexts } = page;
  const renderMessage = useCallback(
    ({ item }: { item: ThreadMessage | string }) =>
      typeof item === 'string' ? (
        <AppText color="textSecondary" style={styles.date} variant="caption">
          {item}
        </AppText>
      ) : (
        <MessageBubble
          message={item}
          onDiscard={onDiscard}
          onReport={report}
          onRetry={onRetry}
          orderLabel={orderLabel(contextOfOrder({ orderContexts }, item.contextOrderId), locale)}
          own={item.senderUserId === userId}
        />
      ),
    [locale, onDiscard, onRetry, orderContexts, report, styles, userId],
  );

  // The footer of an inverted list is at its top, where older messages appear. The handlers below
  // the spread props override those of the same name.
  return (
    <FlatList
      {...KEEPS_CELLS}
      {...KEYBOARD_SCROLLING}
      {...older.listProps}
      ref={list}
      ListFooterComponent={loadingOlder ? <Spinner style={styles.older} /> : null}
      contentContainerStyle={styles.content}
      data={rows}
      // A browser keeps the reader's place only among rows that are rendered.
      initialNumToRender={Platform.OS === 'web' ? rows.length : 16}
      inverted
      keyExtractor={rowKey}
      keyboardShouldPersistTaps="handled"
      maintainVisibleContentPosition={KEEPS_PLACE}
      maxToRenderPerBatch={8}
      onEndReachedThreshold={0.2}
      onScroll={onScroll}
      renderItem={renderMessage}
      testID="messages"
      updateCellsBatchingPeriod={50}
      windowSize={7}
    />
  );
}

const useStyles = createStyles(({ spacing }) => ({
  content: { paddingHorizontal: spacing.space4, paddingVertical: spacing.space2 },
  date: { paddingTop: spacing.space3, paddingBottom: spacing.space1, textAlign: 'center' },
  older: { padding: spacing.space3 },
}));
