import { memo } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';

import { useTheme } from '../theme';
import { glyphOf, ICON_FONT, type IconName, useIconFontReady } from './iconFont';

export type { IconName };

interface IconProps {
  name: IconName;
  size?: number | undefined;
  /** A colour of the theme, by default that of the main text. */
  color?: string | undefined;
  style?: StyleProp<TextStyle>;
}

/**
 * A decorative glyph; the text or control around it carries its meaning. It is a single text
 * without a wrapper, because a screen has dozens of icons and each native view is costly.
 */
export const Icon = memo(function Icon({ name, size = 20, color, style }: IconProps) {
  const { colors } = useTheme();
  const isFontReady = useIconFontReady();
  // The font's default line height is larger than its glyphs, which would then be below the middle.
  const shape = { width: size, height: size, fontSize: size, lineHeight: size };
  return (
    <Text
      aria-hidden
      allowFontScaling={false}
      selectable={false}
      style={[shape, { color: color ?? colors.textPrimary }, isFontReady && FONT, style]}
    >
      {isFontReady ? glyphOf(name) : ''}
    </Text>
  );
});

const FONT = { fontFamily: ICON_FONT };
