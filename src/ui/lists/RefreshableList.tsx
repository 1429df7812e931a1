import { isValidElement, type Ref, useMemo } from 'react';
import {
  FlatList,
  type FlatListProps,
  InteractionManager,
  Platform,
  RefreshControl,
  StyleSheet,
  View,
} from 'react-native';

import { useTheme } from '../theme';
import { HeaderRefresh } from './HeaderRefresh';
import { KEEPS_CELLS } from './keepsCells';
import { KEYBOARD_SCROLLING } from './keyboardScrolling';

interface RefreshableListProps<Item> extends Omit<
  FlatListProps<Item>,
  'refreshControl' | 'refreshing' | 'onRefresh'
> {
  ref?: Ref<FlatList<Item>> | undefined;
  refreshing: boolean;
  onRefresh: () => void;
}

const BROWSER_STYLE: object = {
  // Scroll anchoring assumes that rows exist. A browser would keep the end of a list in place while
  // its rows are not rendered yet, and jump past every row that is inserted before it.
  overflowAnchor: 'none',
  // The library puts each list on its own compositing layer. Browsers then do so with nearly every
  // element in the rows, too, and process them all in every frame.
  transform: 'none',
};

// Otherwise a list renders more rows only while the browser is idle, which a busy one may not be
// for long.
if (Platform.OS === 'web') InteractionManager.setDeadline(16);

/**
 * Makes the `gap` between two rows a part of the first one. At a position between rows, `FlatList`
 * finds no row, and renders all from the top of the list on.
 */
function useRowGap(style: FlatListProps<unknown>['contentContainerStyle']) {
  return useMemo(() => {
    const { gap, ...contentContainerStyle } = StyleSheet.flatten(style) ?? {};
    const height = Number(gap ?? 0);
    return {
      contentContainerStyle,
      // The same element each time, because a new one would render all rows again.
      ItemSeparatorComponent: height > 0 ? <View style={{ height }} /> : null,
      ListHeaderComponentStyle: { marginBottom: height },
      ListFooterComponentStyle: { marginTop: height },
    };
  }, [style]);
}

/** A list with pull-to-refresh; in a browser the page's header has a refresh button instead. */
export function RefreshableList<Item>({
  refreshing,
  onRefresh,
  ListHeaderComponent: Header,
  contentContainerStyle,
  ...props
}: RefreshableListProps<Item>) {
  const { colors } = useTheme();
  const list = { ...props, ...useRowGap(contentContainerStyle) };
  const header = !Header || isValidElement(Header) ? Header : <Header />;
  if (Platform.OS === 'web') {
    return (
      <>
        <HeaderRefresh onRefresh={onRefresh} refreshing={refreshing} />
        <FlatList
          {...KEEPS_CELLS}
          {...KEYBOARD_SCROLLING}
          {...list}
          style={[BROWSER_STYLE, list.style]}
          ListHeaderComponent={header}
        />
      </>
    );
  }
  return (
    <FlatList
      {...KEEPS_CELLS}
      {...list}
      ListHeaderComponent={header}
      refreshControl={
        <RefreshControl colors={[colors.primary]} onRefresh={onRefresh} refreshing={refreshing} />
      }
    />
  );
}
