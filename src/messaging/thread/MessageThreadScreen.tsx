import { useCallback, useEffect, useLayoutEffect } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import type { ScreenProps } from '@/navigation/routes';
import { useObservableState } from '@/runtime/ObservableState';
import { useAuth } from '@/session/AuthProvider';
import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { FormScreen } from '@/ui/layout/FormScreen';
import { ErrorState } from '@/ui/states/ErrorState';
import { Spinner } from '@/ui/states/Spinner';

import { counterpartName } from '../counterpartName';
import { ThreadFoot } from './composer/ThreadFoot';
import { useSending } from './composer/useSending';
import { ConversationMenu } from './header/ConversationMenu';
import { ReconnectingStrip, SafetyStrip } from './header/Strips';
import { ThreadHead } from './header/ThreadHead';
import { MessageList } from './list/MessageList';
import { contextOfOrder } from './orderContexts';
import { useAnnouncedArrivals } from './useAnnouncedArrivals';
import { useConversation } from './useConversation';
import { useLiveThread } from './useLiveThread';

/**
 * Shows one conversation, with the messages of all its threads or of one booking, and the composer.
 */
export function MessageThreadScreen({
  navigation,
  route,
}: ScreenProps<'MessagesTab', 'ThreadDetail'>) {
  const { t } = useI18n();
  const styles = useStyles();
  const conversation = useConversation(useAuth().user?.id ?? '', route.params);
  const { visit } = conversation;
  const { data: page, error } = useObservableState(visit.record);
  const { selectedOrderId, openedOrderId, isFiltered, ...loading } = useObservableState(
    visit.state,
  );
  const { loadingOlder, retryPending, isGone } = loading;
  const isOffline = useLiveThread(conversation);
  const sending = useSending(conversation);
  const openOrder = useCallback(
    (id: string) => navigation.navigate('OrderDetail', { id }),
    [navigation],
  );

  const name = counterpartName(page?.thread, t);
  useAnnouncedArrivals(conversation, name);
  const isShown = page !== undefined;
  const hasBookings = Boolean(page?.orderContexts.length);
  useLayoutEffect(() => {
    // A link may have opened the thread without the list below it.
    const leave = () => navigation.popTo('ThreadList');
    navigation.setOptions({
      title: name,
      headerRight: () =>
        isShown ? (
          <ConversationMenu
            conversation={conversation}
            hasBookings={hasBookings}
            name={name}
            onLeave={leave}
          />
        ) : null,
    });
  }, [conversation, hasBookings, isShown, name, navigation]);
  useEffect(() => {
    if (isGone) navigation.popTo('ThreadList');
  }, [isGone, navigation]);

  if (!page) {
    return (
      <AppScreen scroll={false} style={styles.middle}>
        {error && !retryPending ? (
          <ErrorState
            description={t('messages.errorBody')}
            onRetry={visit.retry}
            title={t('messages.errorTitle')}
          />
        ) : (
          <View style={styles.loading}>
            <Spinner size="large" />
            <AppText aria-hidden color="textSecondary" variant="small">
              {t('common.loading')}
            </AppText>
          </View>
        )}
      </AppScreen>
    );
  }

  const selected = contextOfOrder(page, selectedOrderId);
  const shownOrderId = isFiltered ? selected?.orderId : undefined;
  return (
    <FormScreen padded={false} scroll={false}>
      {isOffline || retryPending ? <ReconnectingStrip /> : null}
      <ThreadHead
        onOpenOrder={openOrder}
        onSelect={visit.selectOrder}
        openedOrderId={openedOrderId}
        orderContexts={page.orderContexts}
        selected={selected}
        shownOrderId={shownOrderId}
        thread={page.thread}
      />
      <SafetyStrip viewerRole={page.thread.viewerRole} />
      <MessageList
        key={`${conversation.threadId} ${shownOrderId}`}
        conversation={conversation}
        loadingOlder={loadingOlder}
        onDiscard={sending.discard}
        onRetry={sending.retry}
        orderId={shownOrderId}
        page={page}
      />
      <ThreadFoot
        canSend={page.permissions.canSend}
        config={page.config}
        conversation={conversation}
        onSend={sending.send}
        thread={page.thread}
      />
    </FormScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  middle: { justifyContent: 'center' },
  loading: { alignItems: 'center', gap: spacing.space3 },
}));
