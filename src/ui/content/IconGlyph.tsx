import Ionicons from '@expo/vector-icons/Ionicons';
import { View } from 'react-native';

import type { IconGlyphProps } from './iconFont';

export function IconGlyph({ name, size, color, style }: IconGlyphProps) {
  return (
    // The box keeps the glyph's place until the icon font has loaded.
    <View aria-hidden style={[{ width: size, height: size }, style]}>
      {/* The font's own line is higher than its glyphs, which would lie below the middle. */}
      <Ionicons color={color} name={name} size={size} style={{ lineHeight: size }} />
    </View>
  );
}
