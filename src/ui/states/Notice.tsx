import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { AppText } from '../content/AppText';
import type { IconName } from '../content/Icon';
import { LeadingIcon } from '../content/LeadingIcon';
import { AppButton } from '../controls/AppButton';
import { createStyles } from '../createStyles';
import { useRevealed } from '../layout/reveal';
import { type Tone, toneColors } from '../theme';

const TONE_ICONS: Record<Tone, IconName> = {
  success: 'checkmark-circle',
  warning: 'alert-circle-outline',
  danger: 'alert-circle',
  info: 'information-circle-outline',
  neutral: 'information-circle-outline',
};

interface NoticeProps {
  text: string;
  title?: string | undefined;
  /** `danger` is announced as soon as it appears. */
  tone?: Tone | undefined;
  /**
   * Whether the notice responds to the user's last action; the surrounding form then scrolls to it.
   * True by default for `danger`.
   */
  respondsToUser?: boolean | undefined;
  icon?: IconName | undefined;
  /** A button that lets the user continue. */
  action?: { label: string; onPress: () => void; loading?: boolean | undefined } | undefined;
  /** Shown below the text. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** An important hint, warning or error within a page. */
export function Notice({
  text,
  title,
  tone = 'info',
  respondsToUser = tone === 'danger',
  icon,
  action,
  children,
  style,
}: NoticeProps) {
  const styles = useStyles();
  const colors = toneColors[tone];
  const box = useRevealed(respondsToUser ? text : undefined);
  return (
    <View
      ref={box}
      {...(respondsToUser && { 'aria-live': 'polite' })}
      {...(tone === 'danger' && { role: 'alert', 'aria-live': 'assertive' })}
      style={[styles.box, { borderColor: colors.border, backgroundColor: colors.bg }, style]}
    >
      <LeadingIcon
        color={colors.text}
        leads={title ? 'h3' : 'small'}
        name={icon ?? TONE_ICONS[tone]}
        size={20}
      />
      <View style={styles.texts}>
        {title ? <AppText variant="h3">{title}</AppText> : null}
        <AppText style={!title && { color: colors.text }} variant="small">
          {text}
        </AppText>
        {children}
        {action ? (
          <AppButton
            label={action.label}
            loading={action.loading}
            onPress={action.onPress}
            size="sm"
            style={styles.action}
            variant="secondary"
          />
        ) : null}
      </View>
    </View>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  box: {
    flexDirection: 'row',
    gap: spacing.space2,
    padding: spacing.space3,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.md,
  },
  texts: { flex: 1, gap: 2 },
  action: { alignSelf: 'flex-start', marginTop: spacing.space2 },
}));
