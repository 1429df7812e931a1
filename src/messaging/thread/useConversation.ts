import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import type { ThreadDetailRouteParams } from '@/navigation/routes';
import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import { type Conversation, createConversation } from './conversation';

/** The screen's conversation, for as long as it is mounted: it is keyed by its user and its thread. */
export function useConversation(userId: string, route: ThreadDetailRouteParams): Conversation {
  const { locale } = useI18n();
  const [conversation] = useState(() => createConversation(userId, route.id, route.orderId));
  const { visit, draft } = conversation;
  const id = conversation.threadId.toLowerCase();

  useEffect(() => () => conversation.close(), [conversation]);
  useFocusEffect(
    useCallback(() => {
      conversation.enter(locale);
      return () => conversation.leave();
    }, [conversation, locale]),
  );
  useFocusEffect(
    useCallback(
      () =>
        mobileNetworkRuntime.subscribeLifecycle(`messages:thread-composer:${id}`, () => {
          Keyboard.dismiss();
          draft.flush();
        }),
      [draft, id],
    ),
  );
  // A conversation that is shown and live catches up through its channel.
  useNetworkForegroundRefresh(`messages:thread:${id}`, () => {
    const { error, page } = visit.state.read();
    return error || page?.config.features.realtime === false ? visit.load() : undefined;
  });
  return conversation;
}
