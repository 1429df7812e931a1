import { memo } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { createStyles } from '@/ui/createStyles';
import { ActionBar } from '@/ui/layout/ActionBar';
import { Notice } from '@/ui/states/Notice';

import type { MessageThread, MessageThreadConfig } from '../../messageTypes';
import type { Conversation } from '../Conversation';
import { Composer } from './Composer';
import { QuickReplies } from './QuickReplies';
import { quickReplyText } from './quickReplyText';

interface ThreadFootProps {
  conversation: Conversation;
  thread: MessageThread;
  config: MessageThreadConfig;
  canSend: boolean;
  onSend: () => void;
}

/** Shows the composer, or the reason why nothing can be sent. */
export const ThreadFoot = memo(function ThreadFoot(props: ThreadFootProps) {
  const { conversation, thread, config, canSend, onSend } = props;
  const { t } = useI18n();
  const styles = useStyles();

  function insertQuickReply(body: string) {
    const { record, state } = conversation.visit;
    const page = record.read().data;
    if (page) conversation.draft.setText(quickReplyText(body, page, state.read().selectedOrderId));
  }

  if (!canSend || thread.status !== 'active') {
    const status = thread.status === 'active' ? 'closed' : thread.status;
    return (
      <ActionBar>
        <Notice icon="lock-closed-outline" text={t(`messages.status.${status}`)} tone="neutral" />
      </ActionBar>
    );
  }
  return (
    <ActionBar style={styles.bar}>
      {thread.viewerRole === 'coach' && config.features.quickReplies ? (
        <QuickReplies onChoose={insertQuickReply} />
      ) : null}
      <Composer config={config} conversation={conversation} onSend={onSend} />
    </ActionBar>
  );
});

const useStyles = createStyles(({ spacing }) => ({
  bar: { gap: spacing.space1, paddingVertical: spacing.space2 },
}));
