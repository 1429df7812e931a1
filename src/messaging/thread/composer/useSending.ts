import { useMemo } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useDialog } from '@/ui/overlays/DialogProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

import { submitAppeal } from '../../messagesApi';
import type { PendingMessage, ThreadMessage } from '../../messageTypes';
import type { Conversation } from '../Conversation';
import { useFailureToast } from '../useFailureToast';
import { OUTCOME_UNKNOWN } from './PhotoOutbox';
import { RISK_BLOCKED } from './TextOutbox';

/**
 * Returns functions that send messages and retry or discard unsent ones. If a message is rejected
 * for its content, they ask the user what to do.
 */
export function useSending({ visit, texts, photos }: Conversation) {
  const { t } = useI18n();
  const { ask } = useDialog();
  const { show } = useToast();
  const attempt = useFailureToast();
  return useMemo(() => {
    const refusal = { title: t('messages.risk.title'), message: t('messages.risk.body') };

    async function offerEditOrAppeal(refused: PendingMessage | undefined) {
      if (!refused) return;
      const choice = await ask({
        ...refusal,
        actions: [
          { label: t('messages.risk.edit'), value: 'edit' },
          { label: t('messages.risk.appeal'), value: 'appeal' },
        ],
      });
      if (choice === 'edit') texts.edit(refused);
      if (choice !== 'appeal') return;
      const { threadId, clientMessageId, content } = refused;
      await attempt(
        submitAppeal({ threadId, clientMessageId, reasonCode: 'false_positive', content }),
      );
    }

    async function sendPhotos() {
      const error = await photos.send();
      if (error === RISK_BLOCKED) await ask(refusal);
      else if (error && !visit.isShown()) {
        const isUnknown = error === OUTCOME_UNKNOWN;
        show(t(`messages.images.${isUnknown ? 'unconfirmed' : 'notSent'}`), 'error');
      }
    }

    async function send() {
      if (photos.state.read().drafts.length > 0) await sendPhotos();
      else await offerEditOrAppeal(await texts.send());
    }

    return {
      send: () => void send(),
      retry: (message: ThreadMessage) =>
        void texts.retry(message.clientMessageId).then(offerEditOrAppeal),
      discard: (message: ThreadMessage) => texts.discard(message.clientMessageId),
    };
  }, [ask, attempt, photos, show, t, texts, visit]);
}
