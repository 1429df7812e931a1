/*
 * Renders the inside of a message bubble: its text, its photos and notes for what cannot be shown.
 * A recalled message is reduced to a single note.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

import type { ThreadMessage } from '../../messageTypes';
import { MessagePhotos } from './MessagePhotos';

interface BubbleContentProps {
  message: ThreadMessage;
  own: boolean;
  /** Photos take the presses on them, also the long ones that the bubble would handle. */
  onLongPress?: (() => void) | undefined;
}

export function BubbleContent({ message, own, onLongPress }: BubbleContentProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const text = own && styles.onOwn;
  // The bubble's own text colour comes last, so on an own message it replaces the note's grey
  // while the italics stay.
  const note = [styles.note, text];
  // Returns before the content is read, so text or photos still in a recalled record are not
  // drawn.
  if (message.recalledAt) {
    return (
      <AppText style={note} variant="small">
        {t('messages.preview.recalled')}
      </AppText>
    );
  }
  const { content, attachments, messageType } = message;
  // A live message does not contain its photos. They are added by the load that follows.
  const awaitsPhotos = messageType === 'image' && !content && attachments.length === 0;
  // The security note appears only for attachments without a URL. Its key falls back to the index
  // when an attachment has no id.
  return (
    <>
      {content ? <AppText style={text}>{content}</AppText> : null}
      {awaitsPhotos ? (
        <AppText style={note} variant="small">
          {t('messages.preview.image')}
        </AppText>
      ) : null}
      <MessagePhotos attachments={attachments} onLongPress={onLongPress} />
      {attachments.map(({ id, url, unavailableReason }, index) =>
        !url && unavailableReason === 'security_review' ? (
          <AppText key={id || index} style={note} variant="caption">
            {t('messages.preview.attachmentSecurityReview')}
          </AppText>
        ) : null,
      )}
    </>
  );
}

const useStyles = createStyles(({ colors }) => ({
  onOwn: { color: colors.textOnPrimary },
  note: { color: colors.textSecondary, fontStyle: 'italic' },
}));
