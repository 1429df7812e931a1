/*
 * Draws the top of the thread: the other person, a rail of booking chips and a card for the
 * selected booking. The chips filter the messages through onSelect, and the card opens its booking
 * through onOpenOrder. The shown and the selected booking are separate props, so the card can stay
 * while all messages are shown.
 */
import { memo } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Avatar } from '@/ui/content/Avatar';
import { Chip } from '@/ui/controls/Chip';
import { createStyles } from '@/ui/createStyles';
import { useKeyboardShown } from '@/ui/layout/useKeyboardShown';
import { Rail } from '@/ui/lists/Rail';
import { surfaceColors } from '@/ui/theme';

import { counterpartName } from '../../counterpartName';
import type { MessageOrderContext, MessageThread } from '../../messageTypes';
import { orderLabel } from '../orderContexts';
import { SelectedBookingCard } from './SelectedBookingCard';

interface ThreadHeadProps {
  thread: MessageThread;
  orderContexts: MessageOrderContext[];
  /**
   * The booking that the conversation was opened for. Its chip comes first, so that it is visible.
   */
  openedOrderId: string | undefined;
  /** The booking that new messages are about. */
  selected: MessageOrderContext | undefined;
  /** Set if only the messages of this booking are shown. */
  shownOrderId: string | undefined;
  /**
   * Gets undefined when the chip for all messages is pressed.
   */
  onSelect: (orderId: string | undefined) => void;
  onOpenOrder: (orderId: string) => void;
}

/** Shows the other person and the bookings. The open keyboard leaves no space for them. */
export const ThreadHead = memo(function ThreadHead(props: ThreadHeadProps) {
  const { thread, orderContexts, openedOrderId, selected, shownOrderId, onSelect, onOpenOrder } =
    props;
  const { locale, t } = useI18n();
  const styles = useStyles();
  // This return must stay below the last hook, because React needs the same hooks in the same
  // order whether the keyboard is open or not.
  if (useKeyboardShown()) return null;
  const isOpened = ({ orderId }: MessageOrderContext) => orderId === openedOrderId;
  // The undefined entry stands for all messages. With the bookings A, B and C, opened for B, the
  // chips are all, B, A, C. If no booking matches the opened one, their order does not change.
  const chips = [
    undefined,
    ...orderContexts.filter(isOpened),
    ...orderContexts.filter((context) => !isOpened(context)),
  ];
  // Without bookings the rail is left out, since it would only offer all messages. That chip is
  // active when shownOrderId is undefined, because its own id is undefined too. A booking with an
  // empty label still gets a general name for screen readers.
  return (
    <View style={styles.head}>
      <View style={styles.band}>
        <Avatar size={40} uri={thread.counterpart.avatarUrl} userId={thread.counterpart.userId} />
        <View style={styles.names}>
          <AppText numberOfLines={1} variant="h3">
            {counterpartName(thread, t)}
          </AppText>
          <AppText color="textSecondary" variant="caption">
            {t(`messages.types.${thread.threadType}`)}
          </AppText>
        </View>
      </View>
      {orderContexts.length > 0 ? (
        <Rail>
          {chips.map((context) => (
            <Chip
              key={context?.orderId ?? 'all'}
              active={context?.orderId === shownOrderId}
              aria-label={
                context
                  ? orderLabel(context, locale) || t('messages.orderContext')
                  : t('messages.allMessages')
              }
              aria-selected={context?.orderId === shownOrderId}
              icon={context ? 'receipt-outline' : 'chatbubbles-outline'}
              label={context ? orderLabel(context, locale) : t('messages.allMessages')}
              onPress={() => onSelect(context?.orderId)}
              role="button"
            />
          ))}
        </Rail>
      ) : null}
      {selected ? (
        <SelectedBookingCard
          context={selected}
          onPress={() => onOpenOrder(selected.orderId)}
          viewerRole={thread.viewerRole}
        />
      ) : null}
    </View>
  );
});

/**
 * The names take the width beside the avatar, so a long name is cut instead of widening the row.
 */
const useStyles = createStyles(({ spacing }) => ({
  head: {
    gap: spacing.space1,
    paddingHorizontal: spacing.space4,
    paddingVertical: spacing.space2,
    backgroundColor: surfaceColors.card,
  },
  band: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  names: { flex: 1 },
}));
