import { useI18n } from '@/i18n/I18nProvider';
import { createStyles } from '@/ui/createStyles';
import { ActionBar } from '@/ui/layout/ActionBar';
import { Notice } from '@/ui/states/Notice';

import type { MessageThreadPage } from '../../messageTypes';
import type { Conversation } from '../conversation';
import { Composer } from './Composer';
import { QuickReplies } from './QuickReplies';
import { quickReplyText } from './quickReplyText';

interface ThreadFootProps {
  conversation: Conversation;
  page: MessageThreadPage;
  selectedOrderId: string | undefined;
  onSend: () => void;
}

/** Where the user writes, or why nothing can be sent. */
export function ThreadFoot({ conversation, page, selectedOrderId, onSend }: ThreadFootProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const { thread, config, permissions } = page;
  if (!permissions.canSend || thread.status !== 'active') {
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
          onChoose={(body) =>
            conversation.draft.setText(quickReplyText(body, page, selectedOrderId))
          }
        />
      ) : null}
      <Composer config={config} conversation={conversation} onSend={onSend} />
    </ActionBar>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  bar: { gap: spacing.space1, paddingVertical: spacing.space2 },
}));
