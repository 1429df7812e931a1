import { useMemo } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useDialog } from '@/ui/overlays/DialogProvider';

import { submitAppeal } from '../../messageService';
import type { PendingMessage, ThreadMessage } from '../../messageTypes';
import type { Conversation } from '../conversation';
import { useFailureToast } from '../useFailureToast';
import { RISK_BLOCKED } from './TextOutbox';

/** Sending and retrying, with the question that follows a message refused for its content. */
export function useSending({ texts, photos }: Conversation) {
  const { t } = useI18n();
  const { ask } = useDialog();
  const attempt = useFailureToast();
  return useMemo(() => {
    const refusal = { title: t('messages.risk.title'), message: t('messages.risk.body') };

    async function offerWaysOn(refused: PendingMessage | undefined) {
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

    async function send() {
      if (photos.state.read().drafts.length === 0) await offerWaysOn(await texts.send());
      else if ((await photos.send()) === RISK_BLOCKED) await ask(refusal);
    }

    return {
      send: () => void send(),
      retry: (message: ThreadMessage) =>
        void texts.retry(message.clientMessageId).then(offerWaysOn),
    };
  }, [ask, attempt, photos, t, texts]);
}
