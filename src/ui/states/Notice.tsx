import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { AppText } from '../content/AppText';
import { type IconName } from '../content/Icon';
import { LeadingIcon } from '../content/LeadingIcon';
import { AppButton } from '../controls/AppButton';
import { createStyles } from '../createStyles';
import { useRevealed } from '../layout/reveal';
import { type Tone, toneColors } from '../theme';
import { requestAgain } from './requestAgain';

/** What a tone looks like as a glyph. */
export const TONE_ICONS: Record<Tone, IconName> = {
  success: 'checkmark-circle',
  warning: 'alert-circle-outline',
  danger: 'alert-circle',
  info: 'information-circle-outline',
  neutral: 'information-circle-outline',
};

interface NoticeProps {
  text: string;
  title?: string | undefined;
  /** One of `danger` is read out when it appears. */
  tone?: Tone | undefined;
  /** Answers what the user just did: a form scrolls to it. One of `danger` does by default. */
  isAnswer?: boolean | undefined;
  icon?: IconName | undefined;
  /** The way on. */
  action?: { label: string; onPress: () => void; loading?: boolean | undefined } | undefined;
  /** Stands below the text. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Something within a page that should not be overlooked: a hint, a warning, a failure. */
export function Notice({
  text,
  title,
  tone = 'info',
  isAnswer = tone === 'danger',
  icon,
  action,
  children,
  style,
}: NoticeProps) {
  const styles = useStyles();
  const colors = toneColors[tone];
  const box = useRevealed(isAnswer ? text : undefined);
  return (
    <View
      ref={box}
      {...(isAnswer && { 'aria-live': 'polite' })}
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
            onPress={() => requestAgain(action.onPress)}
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
