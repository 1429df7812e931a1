import { useEffect, useState } from 'react';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { Chip } from '@/ui/controls/Chip';
import { Rail } from '@/ui/lists/Rail';

import { fetchQuickReplies } from '../../messagesApi';
import type { QuickReplyTemplate } from '../../messageTypes';

/** Shows a coach's reply templates. Renders nothing if there are none. */
export function QuickReplies({ onChoose }: { onChoose: (body: string) => void }) {
  const { t } = useI18n();
  const [templates, setTemplates] = useState<QuickReplyTemplate[]>([]);
  useEffect(() => {
    let isCurrent = true;
    void fetchQuickReplies().then((result) => {
      if (isCurrent && result.ok) setTemplates(result.data.items);
    });
    return () => {
      isCurrent = false;
    };
  }, []);

  if (templates.length === 0) return null;
  return (
    <Rail>
      {templates.map(({ id, title, body }) => (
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
