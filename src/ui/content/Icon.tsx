import type { StyleProp, ViewStyle } from 'react-native';

import { useTheme } from '../theme';
import type { IconGlyphProps } from './iconFont';
import { IconGlyph } from './IconGlyph';

export type IconName = IconGlyphProps['name'];

interface IconProps {
  name: IconName;
  size?: number | undefined;
  /** A colour of the theme; the main text's by default. */
  color?: string | undefined;
  style?: StyleProp<ViewStyle>;
}

/** A decorative glyph: what it stands for is said by the text or the control around it. */
export function Icon({ name, size = 20, color, style }: IconProps) {
  const { colors } = useTheme();
  return <IconGlyph color={color ?? colors.textPrimary} name={name} size={size} style={style} />;
}
