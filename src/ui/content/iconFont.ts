import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface IconGlyphProps {
  name: ComponentProps<typeof Ionicons>['name'];
  size: number;
  color: string;
  style: StyleProp<ViewStyle>;
}

/** Loads the glyphs ahead of the first icon, which would be drawn twice without them. */
export function loadIcons(): void {
  // An icon that has no glyphs yet loads them again.
  Ionicons.loadFont().catch(() => undefined);
}
