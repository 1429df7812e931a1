import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import type { ThreadDetailRouteParams } from '@/navigation/routes';
import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import { Conversation, findUnfinished } from './Conversation';

/**
 * Returns the conversation that the route's thread belongs to. It stays the same when a link or a
 * notification opens another of its threads.
 */
export function useConversation(userId: string, params: ThreadDetailRouteParams): Conversation {
  const { locale } = useI18n();
  const open = () => {
    const unfinished = findUnfinished(userId, params.id);
    // Without its parameters, so that the unfinished conversation is opened again with them.
    if (unfinished) return { params: undefined, conversation: unfinished };
    return { params, conversation: new Conversation(userId, params.id, params.orderId) };
  };
  const [opened, setOpened] = useState(open);
  const { conversation } = opened;
  if (conversation.userId !== userId || !conversation.includes(params.id)) setOpened(open());
  const { visit, draft } = conversation;
  const id = conversation.threadId.toLowerCase();

  useEffect(() => {
    conversation.open();
    return () => conversation.close();
  }, [conversation]);
  useEffect(() => {
    if (params !== opened.params) visit.reopen(params.orderId);
  }, [opened, params, visit]);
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
  // A live conversation catches up through its channel.
  useNetworkForegroundRefresh(`messages:thread:${id}`, () => {
    const { error, data: page } = visit.record.read();
    return error || page?.config.features.realtime === false ? visit.load() : undefined;
  });
  return conversation;
}
