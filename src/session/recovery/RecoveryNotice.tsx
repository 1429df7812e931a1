/*
 * Lays out a badge, a heading, a body text and up to two buttons in the centre of the screen. It
 * keeps no state, so the caller decides what is shown and what a press does.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';

interface RecoveryNoticeProps {
  badge: ReactNode;
  title: string;
  body: string;
  /**
   * How a screen reader announces a changed body: 'assertive' interrupts the current speech,
   * 'polite' waits for it to end.
   */
  live?: 'polite' | 'assertive' | undefined;
  /**
   * Without an action there is no button, as while a link is being checked.
   */
  action?: { label: string; onPress: () => void; busy?: boolean } | undefined;
  /** A secondary action. */
  otherAction?: { label: string; onPress: () => void };
}

/** Shows one message about the recovery and the action that continues it. */
export function RecoveryNotice({
  badge,
  title,
  body,
  live,
  action,
  otherAction,
}: RecoveryNoticeProps) {
  const styles = useStyles();
  return (
    <AppScreen style={styles.content}>
      {badge}
      <View style={styles.texts}>
        <AppText role="heading" style={styles.centred} variant="h2">
          {title}
        </AppText>
        <AppText aria-live={live} color="textSecondary" style={styles.centred}>
          {body}
        </AppText>
      </View>
      {action && (
        <AppButton
          label={action.label}
          loading={action.busy}
          onPress={action.onPress}
          style={styles.action}
        />
      )}
      {otherAction && <AppButton {...otherAction} style={styles.action} variant="secondary" />}
    </AppScreen>
  );
}

/**
 * `action` needs its own alignSelf, because `content` centres its children and would otherwise
 * shrink the buttons to their labels.
 */
const useStyles = createStyles(({ spacing }) => ({
  content: { alignItems: 'center', justifyContent: 'center', gap: spacing.space5 },
  texts: { maxWidth: 340, gap: spacing.space2 },
  centred: { textAlign: 'center' },
  action: { alignSelf: 'stretch' },
}));
