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

  function filledReply(body: string) {
    const { record, state } = conversation.visit;
    const page = record.read().data;
    return page && quickReplyText(body, page, state.read().selectedOrderId);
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
        <QuickReplies
          canFill={(body) => filledReply(body) !== undefined}
          onChoose={(body) => conversation.draft.setText(filledReply(body) ?? '')}
        />
      ) : null}
      <Composer config={config} conversation={conversation} onSend={onSend} />
    </ActionBar>
  );
});

const useStyles = createStyles(({ spacing }) => ({
  bar: { gap: spacing.space1, paddingVertical: spacing.space2 },
}));
