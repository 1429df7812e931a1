import type { Ref } from 'react';
import { Platform, RefreshControl, ScrollView, type ScrollViewProps } from 'react-native';

import { requestAgain } from '../states/requestAgain';
import { useTheme } from '../theme';
import { KEYBOARD_SCROLLING } from './keyboardScrolling';
import { RefreshButton } from './RefreshButton';

export interface RefreshableScrollViewProps extends Omit<ScrollViewProps, 'refreshControl'> {
  ref?: Ref<ScrollView> | undefined;
  refreshing?: boolean | undefined;
  /** Without it there is no way to refresh. */
  onRefresh?: (() => void) | undefined;
}

/** Scrolling content with pull-to-refresh; in a browser it has a refresh button at its top. */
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
      <ScrollView {...scroll}>
        <RefreshButton onRefresh={onRefresh} refreshing={refreshing} />
        {children}
      </ScrollView>
    );
  }
  return (
    <ScrollView
      {...scroll}
      refreshControl={
        <RefreshControl
          colors={[colors.primary]}
          onRefresh={() => requestAgain(onRefresh)}
          refreshing={refreshing}
        />
      }
    >
      {children}
    </ScrollView>
  );
}
