import Ionicons from '@expo/vector-icons/Ionicons';
import { Text } from 'react-native';

import type { IconGlyphProps } from './iconFont';

/** As on the phone, in one element: a browser itself leaves the place empty until it has the font. */
export function IconGlyph({ name, size, color, style }: IconGlyphProps) {
  const shape = { width: size, height: size, fontSize: size, lineHeight: size, color };
  return (
    <Text
      aria-hidden
      selectable={false}
      style={[{ fontFamily: Ionicons.getFontFamily() }, shape, style]}
    >
      {String.fromCodePoint(Number(Ionicons.getRawGlyphMap()[name]))}
    </Text>
  );
}
