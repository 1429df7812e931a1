import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { createStyles } from '../createStyles';
import { type Tone, toneColors } from '../theme';
import { AppText } from './AppText';
import { Icon, type IconName } from './Icon';

interface StatusPillProps {
  label: string;
  tone: Tone;
  icon?: IconName | undefined;
  style?: StyleProp<ViewStyle>;
}

/** A status in a word or two. */
export function StatusPill({ label, tone, icon, style }: StatusPillProps) {
  const styles = useStyles();
  const { bg, border, text } = toneColors[tone];
  return (
    <View style={[styles.pill, { borderColor: border, backgroundColor: bg }, style]}>
      {icon ? <Icon color={text} name={icon} size={14} /> : null}
      <AppText style={[styles.label, { color: text }]} variant="caption">
        {label}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  pill: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space1,
    paddingHorizontal: spacing.space2,
    paddingVertical: 1,
    // The background alone is hard to see on the grey page.
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.lg,
  },
  label: { flexShrink: 1, fontWeight: '700' },
}));
