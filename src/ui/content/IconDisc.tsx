import { StyleSheet, View } from 'react-native';

import { createStyles } from '../createStyles';
import { type Tone, toneColors } from '../theme';
import { Icon, type IconName } from './Icon';

export interface IconDiscProps {
  icon: IconName;
  /** The diameter of the disc; the glyph is half as large. */
  size?: number;
  tone?: Tone | undefined;
}

/** A glyph on a tinted disc, at the start of a row or in place of a missing picture. */
export function IconDisc({ icon, size = 36, tone = 'info' }: IconDiscProps) {
  const styles = useStyles();
  const { bg, border, text } = toneColors[tone];
  return (
    <View
      style={[styles.disc, { width: size, height: size, borderColor: border, backgroundColor: bg }]}
    >
      <Icon color={text} name={icon} size={size / 2} />
    </View>
  );
}

const useStyles = createStyles(({ radius }) => ({
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.full,
  },
}));
