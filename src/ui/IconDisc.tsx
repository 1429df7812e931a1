import { View } from 'react-native';

import { createStyles } from './createStyles';
import { Icon, type IconName } from './Icon';
import { surfaceColors, useTheme } from './theme';

interface IconDiscProps {
  icon: IconName;
  /** The disc's diameter; the glyph takes half of it. */
  size?: number;
}

/** A glyph on a tinted disc: it leads a row, or stands where a picture is missing. */
export function IconDisc({ icon, size = 36 }: IconDiscProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={[styles.disc, { width: size, height: size }]}>
      <Icon color={colors.textLink} name={icon} size={size / 2} />
    </View>
  );
}

const useStyles = createStyles(({ radius }) => ({
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
    backgroundColor: surfaceColors.selected,
  },
}));
