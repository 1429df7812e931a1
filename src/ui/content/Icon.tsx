import { memo } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';

import { useTheme } from '../theme';
import { glyphOf, ICON_FONT, type IconName, useCanDrawIcons } from './iconFont';

export type { IconName };

interface IconProps {
  name: IconName;
  size?: number | undefined;
  /** A colour of the theme; the main text's by default. */
  color?: string | undefined;
  style?: StyleProp<TextStyle>;
}

/**
 * A decorative glyph: what it stands for is said by the text or the control around it. It is a single
 * text, because a screen has dozens and each native view costs.
 */
export const Icon = memo(function Icon({ name, size = 20, color, style }: IconProps) {
  const { colors } = useTheme();
  const canDraw = useCanDrawIcons();
  // The font's own line is higher than its glyphs, which would lie below the middle.
  const shape = { width: size, height: size, fontSize: size, lineHeight: size };
  return (
    <Text
      aria-hidden
      allowFontScaling={false}
      selectable={false}
      style={[shape, { color: color ?? colors.textPrimary }, canDraw && FONT, style]}
    >
      {canDraw ? glyphOf(name) : ''}
    </Text>
  );
});

const FONT = { fontFamily: ICON_FONT };
