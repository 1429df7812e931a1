import GLYPHS from '@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/Ionicons.json';
import { isLoaded, loadAsync } from 'expo-font';
import { useSyncExternalStore } from 'react';
import { Platform } from 'react-native';

import { heldState } from '@/runtime/heldState';

export type IconName = keyof typeof GLYPHS;

export const ICON_FONT = 'ionicons';

export const glyphOf = (name: IconName) => String.fromCodePoint(GLYPHS[name]);

/** A browser itself leaves a glyph's place empty until it has the font; a phone would draw a box. */
const font = heldState({ canDraw: Platform.OS === 'web' || isLoaded(ICON_FONT) });
let loading: Promise<void> | undefined;

/** Loads the glyphs ahead of the first icon, which would be drawn twice without them. */
export function loadIcons(): void {
  loading ??= loadAsync(
    ICON_FONT,
    require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/Ionicons.ttf'),
  ).then(
    () => font.change({ canDraw: true }),
    // The next icon that appears tries again.
    () => (loading = undefined),
  );
}

function subscribe(listener: () => void): () => void {
  if (font.read().canDraw) return () => undefined;
  loadIcons();
  return font.subscribe(listener);
}

export const useCanDrawIcons = () => useSyncExternalStore(subscribe, () => font.read().canDraw);
