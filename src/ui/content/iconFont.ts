import GLYPHS from '@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/Ionicons.json';
import { isLoaded, loadAsync } from 'expo-font';
import { useSyncExternalStore } from 'react';
import { Platform } from 'react-native';

import { ObservableState } from '@/runtime/ObservableState';

export type IconName = keyof typeof GLYPHS;

export const ICON_FONT = 'ionicons';

export const glyphOf = (name: IconName) => String.fromCodePoint(GLYPHS[name]);

/** Until the font is loaded, a browser shows nothing for a glyph, but a phone would show a box. */
const font = new ObservableState({ isReady: Platform.OS === 'web' || isLoaded(ICON_FONT) });
let loading: Promise<void> | undefined;

/** Loads the icon font before the first icon is rendered, which would otherwise render twice. */
export function loadIcons(): void {
  loading ??= loadAsync(
    ICON_FONT,
    require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/Ionicons.ttf'),
  ).then(
    () => font.change({ isReady: true }),
    // After a failure, the next icon that is rendered tries again.
    () => (loading = undefined),
  );
}

function subscribe(listener: () => void): () => void {
  if (font.read().isReady) return () => undefined;
  loadIcons();
  return font.subscribe(listener);
}

export const useIconFontReady = () => useSyncExternalStore(subscribe, () => font.read().isReady);
