import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { useRecord } from '@/navigation/useRecord';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { Chip } from '@/ui/controls/Chip';
import { Rail } from '@/ui/lists/Rail';

import { fetchQuickReplies } from '../../messagesApi';

interface QuickRepliesProps {
  /** Templates that this conversation has no values for are left out. */
  canFill: (body: string) => boolean;
  onChoose: (body: string) => void;
}

/** Shows a coach's reply templates. Renders nothing if there are none. */
export function QuickReplies({ canFill, onChoose }: QuickRepliesProps) {
  const { t } = useI18n();
  const { data } = useRecord('messages:quick-replies', fetchQuickReplies, { once: true });
  const offered = data?.items.filter(({ body }) => canFill(body)) ?? [];
  if (offered.length === 0) return null;
  return (
    <Rail>
      {offered.map(({ id, title, body }) => (
        <Chip
          key={id || title}
          aria-label={fill(t('messages.quickReply'), { title })}
          icon="flash-outline"
          label={title}
          onPress={() => {
            trackMobileEvent('message_quick_reply_use', { template_id: id });
            onChoose(body);
          }}
          role="button"
        />
      ))}
    </Rail>
  );
}
