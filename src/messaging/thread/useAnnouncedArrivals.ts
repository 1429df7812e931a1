import { useEffect } from 'react';
import { AccessibilityInfo } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';

import type { Conversation } from './Conversation';
import { messageIdentity } from './mergeMessages';

/** Tells users of a screen reader about each message that arrives in the open conversation. */
export function useAnnouncedArrivals({ userId, visit }: Conversation, name: string): void {
  const { t } = useI18n();
  useEffect(() => {
    const newest = () => visit.record.read().data?.messages.at(-1);
    let known = newest();
    return visit.record.subscribe(() => {
      const [before, message] = [known, newest()];
      known = message;
      if (!before || !message || messageIdentity(before) === messageIdentity(message)) return;
      if (message.senderUserId === userId || !visit.isShown()) return;
      const text = message.content || t('messages.preview.image');
      AccessibilityInfo.announceForAccessibility(`${name}. ${text}`);
    });
  }, [name, t, userId, visit]);
}
