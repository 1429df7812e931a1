/*
 * Draws one row of the conversation, either as a centred system text or as a bubble with its
 * booking, time and delivery state. Own messages stand on the right and can offer discard and
 * retry; others stand on the left and can be reported with a long press. The component keeps no
 * state and hands the message back through its callbacks.
 */
import { memo } from 'react';
import { View } from 'react-native';

import { formatInstant, TIME } from '@/domain/formatters';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { DetailPill } from '@/ui/content/DetailPill';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, useTheme } from '@/ui/theme';

import type { ThreadMessage } from '../../messageTypes';
import { BubbleContent } from './BubbleContent';

interface MessageBubbleProps {
  message: ThreadMessage;
  /** The name of the message's booking, or an empty text if it has none. */
  orderLabel: string;
  own: boolean;
  /**
   * The callbacks take the message, so one function can serve all rows. A new function for each
   * row would defeat the memo below.
   */
  onRetry: (message: ThreadMessage) => void;
  onDiscard: (message: ThreadMessage) => void;
  onReport: (message: ThreadMessage) => void;
}

export const MessageBubble = memo(function MessageBubble(props: MessageBubbleProps) {
  const { message, orderLabel, own, onRetry, onDiscard, onReport } = props;
  const { locale, t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { localStatus } = message;
  // Used for system rows and for the spoken label. The bubble itself gets the whole message and
  // handles a recall on its own.
  const content = message.recalledAt ? t('messages.preview.recalled') : message.content;
  // A system message has no sender side, time or actions, so it ends here.
  if (message.isSystemMessage) {
    return (
      <AppText color="textSecondary" style={styles.system} variant="caption">
        {content}
      </AppText>
    );
  }

  // Stays empty for messages of the other person and for own ones without a local status, which
  // hides the delivery text below.
  const delivery = own && localStatus ? t(`messages.delivery.${localStatus}`) : '';
  const sender = t(own ? 'messages.sentByYou' : 'messages.sentByOther');
  // An image without a caption would otherwise have nothing to read out. A recalled one already
  // has its recall text as content.
  const description =
    content || (message.messageType === 'image' ? t('messages.preview.image') : '');
  // Own messages cannot be reported. The same handler goes to the photos, because they take the
  // presses on them.
  const onLongPress = own ? undefined : () => onReport(message);
  // Both kinds of bubble share these props. The label includes the booking because its pill is
  // hidden from screen readers, and empty parts are dropped: without a booking and a delivery
  // state, only the sender and the text are joined. The failed style comes last, so its border
  // replaces the one of the side.
  const bubble = {
    role: 'article' as const,
    'aria-label': [sender, orderLabel, description, delivery].filter(Boolean).join('. '),
    style: [
      styles.bubble,
      own ? styles.own : styles.other,
      localStatus === 'failed' && styles.failed,
    ],
    children: <BubbleContent message={message} onLongPress={onLongPress} own={own} />,
  };
  // Only the other person's bubble is pressable, as it alone has a long press. Discard and retry
  // appear for failed and queued messages, but not while one is being sent.
  return (
    <View style={[styles.message, own && styles.ownMessage]}>
      {orderLabel ? (
        <DetailPill
          aria-hidden
          icon="receipt-outline"
          label={orderLabel}
          style={styles.tag}
          tone={own ? 'strong' : 'plain'}
        />
      ) : null}
      {own ? (
        <View {...bubble} accessible />
      ) : (
        <AppPressable {...bubble} hitSlop={0} onLongPress={onLongPress} />
      )}
      <View style={styles.meta}>
        <AppText color="textSecondary" variant="caption">
          {formatInstant(message.createdAt, locale, TIME)}
        </AppText>
        {delivery ? (
          <AppText color={localStatus === 'failed' ? 'danger' : 'textSecondary'} variant="caption">
            {delivery}
          </AppText>
        ) : null}
      </View>
      {localStatus === 'failed' || localStatus === 'queued' ? (
        <View style={styles.actions}>
          <AppPressable hitSlop={12} onPress={() => onDiscard(message)} style={styles.meta}>
            <AppText color="textSecondary" style={styles.action} variant="small">
              {t('messages.discardUnsent')}
            </AppText>
          </AppPressable>
          <AppPressable
            aria-label={t('common.retry')}
            hitSlop={12}
            onPress={() => onRetry(message)}
            style={styles.meta}
          >
            <Icon color={colors.danger} name="refresh" size={16} />
            <AppText color="danger" style={styles.action} variant="small">
              {t('common.retry')}
            </AppText>
          </AppPressable>
        </View>
      ) : null}
    </View>
  );
});

/**
 * A message takes at most 84% of its row, so 294 of 350 points, and the bubble may fill that. The
 * smaller bottom corner points to the sender's side.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  system: {
    paddingVertical: spacing.space2,
    paddingHorizontal: spacing.space5,
    textAlign: 'center',
  },
  message: {
    maxWidth: '84%',
    alignSelf: 'flex-start',
    alignItems: 'flex-start',
    gap: 2,
    paddingVertical: spacing.space1,
  },
  ownMessage: { alignSelf: 'flex-end', alignItems: 'flex-end' },
  tag: { paddingVertical: 0 },
  bubble: {
    maxWidth: '100%',
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space2,
    borderWidth: 1,
    borderRadius: 18,
  },
  own: {
    borderColor: colors.actionPrimary,
    borderBottomRightRadius: radius.sm,
    backgroundColor: colors.actionPrimary,
  },
  other: {
    borderColor: colors.border,
    borderBottomLeftRadius: radius.sm,
    backgroundColor: surfaceColors.card,
  },
  failed: { borderWidth: 2, borderColor: colors.danger },
  meta: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: spacing.space1 },
  actions: { flexDirection: 'row', gap: spacing.space5 },
  action: { fontWeight: '600' },
}));
