import { useCallback, useEffect, useMemo, useRef } from 'react';
import { FlatList, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useHeldState } from '@/runtime/heldState';
import { createStyles } from '@/ui/createStyles';
import { KEEPS_CELLS } from '@/ui/lists/keepsCells';
import { KEYBOARD_SCROLLING } from '@/ui/lists/keyboardScrolling';
import { usePageGuard } from '@/ui/lists/usePageGuard';
import { Spinner } from '@/ui/states/Spinner';

import { reportThread } from '../../messageService';
import type { MessageThreadPage, ThreadMessage } from '../../messageTypes';
import type { Conversation } from '../conversation';
import { messageIdentity } from '../mergeMessages';
import { contextOfOrder, orderLabel } from '../orderContexts';
import { useFailureToast } from '../useFailureToast';
import { MessageBubble } from './MessageBubble';
import { shownMessages } from './shownMessages';

/** A reader who is no further than this from the newest message is shown the next one. */
const AT_THE_END = 80;
const KEEPS_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: AT_THE_END };

interface MessageListProps {
  conversation: Conversation;
  page: MessageThreadPage;
  /** Shows only this booking's messages. */
  orderId: string | undefined;
  loadingOlder: boolean;
  onRetry: (message: ThreadMessage) => void;
}

/** The list stands upside down: it opens at the newest message, and older pages move nothing. */
export function MessageList({
  conversation,
  page,
  orderId,
  loadingOlder,
  onRetry,
}: MessageListProps) {
  const { locale } = useI18n();
  const styles = useStyles();
  const attempt = useFailureToast();
  const { userId, threadId, visit } = conversation;
  const { texts } = useHeldState(conversation.texts.state);
  const messages = useMemo(
    () => shownMessages(page, texts, userId, orderId).reverse(),
    [page, texts, userId, orderId],
  );
  const older = usePageGuard(visit.loadOlder);

  const list = useRef<FlatList<ThreadMessage>>(null);
  const isAtTheEnd = useRef(true);
  const onScroll = (event: NativeSyntheticEvent<NativeScrollEvent>) => {
    isAtTheEnd.current = event.nativeEvent.contentOffset.y <= AT_THE_END;
    older.listProps.onScroll?.(event);
  };
  const [newest] = messages;
  const newestKey = newest && messageIdentity(newest);
  const isNewestOwn = newest?.senderUserId === userId;
  useEffect(() => {
    if (isNewestOwn || isAtTheEnd.current)
      list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [newestKey, isNewestOwn]);

  const report = useCallback(
    ({ id: messageId, threadId: own }: ThreadMessage) =>
      void attempt(
        reportThread(own || threadId, { messageId, reasonCode: 'inappropriate_content' }),
      ),
    [attempt, threadId],
  );

  const { orderContexts } = page;
  const renderMessage = useCallback(
    ({ item }: { item: ThreadMessage }) => (
      <MessageBubble
        message={item}
        onReport={report}
        onRetry={onRetry}
        orderLabel={orderLabel(contextOfOrder({ orderContexts }, item.contextOrderId), locale)}
        own={item.senderUserId === userId}
      />
    ),
    [locale, onRetry, orderContexts, report, userId],
  );

  return (
    <FlatList
      {...KEEPS_CELLS}
      {...KEYBOARD_SCROLLING}
      {...older.listProps}
      ref={list}
      ListFooterComponent={loadingOlder ? <Spinner style={styles.older} /> : null}
      contentContainerStyle={styles.content}
      data={messages}
      initialNumToRender={16}
      inverted
      keyExtractor={messageIdentity}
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
  older: { padding: spacing.space3 },
}));
