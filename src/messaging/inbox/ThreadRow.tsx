/*
 * Shows one conversation as a pressable card with the avatar, name, time, preview and subject. The
 * texts come from helpers that take the row and the translation function, and the layout changes
 * once the system's text size reaches a limit. The row styles and the avatar size are also used by
 * `InboxSkeleton`, so changes to them affect the placeholders too.
 */
import { memo } from 'react';
import { Platform, useWindowDimensions, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Avatar } from '@/ui/content/Avatar';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { cardSurface, surfaceColors, toneColors } from '@/ui/theme';

import { counterpartName } from '../counterpartName';
import type { MessageThreadSummary } from '../messageTypes';
import { previewText, relativeTime, subjectText } from './rowTexts';

export const ROW_AVATAR_SIZE = 54;
/** From this text size on, the name needs its line for itself. */
const LARGE_TEXT = 1.5;

/**
 * `onPress` receives the row, so the list can share one callback among its rows.
 */
interface ThreadRowProps {
  row: MessageThreadSummary;
  onPress: (row: MessageThreadSummary) => void;
}

/**
 * `memo` compares the props by identity. `InboxList.showAsRead` returns unchanged rows as the same
 * objects, so marking one conversation as read renders just that row again.
 */
export const ThreadRow = memo(function ThreadRow({ row, onPress }: ThreadRowProps) {
  const { locale, t } = useI18n();
  const styles = useRowStyles();
  const { counterpart, unread } = row;
  const name = counterpartName(row, t);
  const preview = previewText(row.lastMessagePreview, t);
  // At a font scale of 1.5 the time moves from the name's line to the last one; at 1.3 it stays
  // beside the name.
  const isLarge = useWindowDimensions().fontScale >= LARGE_TEXT;
  const time = (
    <AppText color="textSecondary" variant="caption">
      {relativeTime(row.lastMessageAt, t, locale)}
    </AppText>
  );
  // `filter(Boolean)` drops the `false` of a read row and an empty preview, so no stray separators
  // are read out. A read row gives the name, a full stop and the preview.
  const label = [name, unread && t('messages.unread'), preview].filter(Boolean).join('. ');
  // On the web the label is left out, so the unread state is conveyed by the dot's own
  // `aria-label`. With large text the last line may wrap, and the subject loses `grow`, whose zero
  // basis would squeeze it beside the time instead of moving it to a new line.
  return (
    <AppPressable
      // Browsers name a button by its visible text, which users of voice control say to press it.
      aria-label={Platform.OS === 'web' ? undefined : label}
      onPress={() => onPress(row)}
      style={styles.row}
      testID="conversation"
    >
      <View>
        <Avatar size={ROW_AVATAR_SIZE} uri={counterpart.avatarUrl} userId={counterpart.userId} />
        {row.priority === 'high' ? <View style={styles.priority} /> : null}
      </View>
      <View style={styles.texts}>
        <View style={styles.line}>
          <AppText numberOfLines={1} style={styles.grow} variant="h3">
            {name}
          </AppText>
          {isLarge ? null : time}
        </View>
        <View style={styles.line}>
          <AppText
            color={unread ? 'textPrimary' : 'textSecondary'}
            numberOfLines={1}
            style={[styles.grow, unread && styles.strong]}
            variant="small"
          >
            {preview}
          </AppText>
          {unread ? <View aria-label={t('messages.unread')} role="img" style={styles.dot} /> : null}
        </View>
        <View style={[styles.line, isLarge && styles.wrapped]}>
          {row.needsReply ? (
            <AppText style={[styles.strong, styles.needsReply]} variant="caption">
              {t('messages.needsReply')}
            </AppText>
          ) : null}
          {isLarge ? time : null}
          <AppText
            color="textSecondary"
            numberOfLines={1}
            style={!isLarge && styles.grow}
            variant="caption"
          >
            {subjectText(row, t, locale)}
          </AppText>
        </View>
      </View>
    </AppPressable>
  );
});

/**
 * `cardSurface` is spread first so that the row's own values win. The priority mark is placed over
 * the avatar's top right corner, and its border in the card's color sets it apart from the
 * picture: 14 less 2 on both sides leaves a colored circle of 10, as wide as the unread dot.
 */
export const useRowStyles = createStyles(({ colors, radius, spacing }) => ({
  row: {
    ...cardSurface,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    padding: spacing.space3,
  },
  texts: { flex: 1, gap: 2 },
  line: { minHeight: 20, flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  wrapped: { flexWrap: 'wrap', rowGap: 0 },
  grow: { flex: 1 },
  strong: { fontWeight: '700' },
  // The warning color itself is too light for text.
  needsReply: { color: toneColors.warning.text },
  dot: { width: 10, height: 10, borderRadius: radius.full, backgroundColor: colors.primary },
  priority: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 14,
    height: 14,
    borderWidth: 2,
    borderColor: surfaceColors.card,
    borderRadius: radius.full,
    backgroundColor: colors.warning,
  },
}));
