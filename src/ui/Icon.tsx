import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { useTheme } from './theme';

export type IconName = ComponentProps<typeof Ionicons>['name'];

interface IconProps {
  name: IconName;
  size?: number | undefined;
  /** A colour of the theme; the main text's by default. */
  color?: string | undefined;
  style?: StyleProp<ViewStyle>;
}

/** Loads the glyphs ahead of the first icon, which would be drawn twice without them. */
export function loadIcons(): void {
  // An icon that has no glyphs yet loads them again.
  Ionicons.loadFont().catch(() => undefined);
}

/** A decorative glyph: what it stands for is said by the text or the control around it. */
export function Icon({ name, size = 20, color, style }: IconProps) {
  const theme = useTheme();
  return (
    // The box keeps the glyph's place until the icon font has loaded.
    <View aria-hidden style={[{ width: size, height: size }, style]}>
      <Ionicons
        color={color ?? theme.colors.textPrimary}
        name={name}
        size={size}
        // The font's own line is higher than its glyphs, which would lie below the middle.
        style={{ lineHeight: size }}
      />
    </View>
  );
}
