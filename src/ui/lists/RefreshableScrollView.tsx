import type { Ref } from 'react';
import { Platform, RefreshControl, ScrollView, type ScrollViewProps } from 'react-native';

import { useTheme } from '../theme';
import { HeaderRefresh } from './HeaderRefresh';
import { KEYBOARD_SCROLLING } from './keyboardScrolling';

export interface RefreshableScrollViewProps extends Omit<ScrollViewProps, 'refreshControl'> {
  ref?: Ref<ScrollView> | undefined;
  refreshing?: boolean | undefined;
  /** Without it there is no way to refresh. */
  onRefresh?: (() => void) | undefined;
}

/** Scrolling content with pull-to-refresh; in a browser the page's header has a button instead. */
export function RefreshableScrollView({
  refreshing = false,
  onRefresh,
  children,
  ...scroll
}: RefreshableScrollViewProps) {
  const { colors } = useTheme();
  if (!onRefresh) {
    return (
      <ScrollView {...KEYBOARD_SCROLLING} {...scroll}>
        {children}
      </ScrollView>
    );
  }
  if (Platform.OS === 'web') {
    return (
      <ScrollView {...KEYBOARD_SCROLLING} {...scroll}>
        <HeaderRefresh onRefresh={onRefresh} refreshing={refreshing} />
        {children}
      </ScrollView>
    );
  }
  return (
    <ScrollView
      {...scroll}
      refreshControl={
        <RefreshControl colors={[colors.primary]} onRefresh={onRefresh} refreshing={refreshing} />
      }
    >
      {children}
    </ScrollView>
  );
}
