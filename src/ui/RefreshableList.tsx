/*
 * Wraps `FlatList` so that a caller gives only `refreshing` and `onRefresh`, and the platform
 * decides which control starts the refresh. In both branches the caller's other props are spread
 * first, so the header and refresh control set here win.
 */
import { isValidElement, type Ref } from 'react';
import { FlatList, type FlatListProps, Platform, RefreshControl } from 'react-native';

import { RefreshButton } from './RefreshButton';
import { useTheme } from './theme';

export interface RefreshableListProps<Item> extends Omit<
  FlatListProps<Item>,
  'refreshControl' | 'refreshing' | 'onRefresh'
> {
  ref?: Ref<FlatList<Item>> | undefined;
  refreshing: boolean;
  onRefresh: () => void;
}

/** A list that is pulled down to refresh; in a browser a button at its top does that. */
export function RefreshableList<Item>({
  refreshing,
  onRefresh,
  ListHeaderComponent: Header,
  ...list
}: RefreshableListProps<Item>) {
  const { colors } = useTheme();
  // `FlatList` takes a header as an element or as a component. Both become an element here, so
  // that it can stand below the refresh button in a fragment.
  const header = !Header || isValidElement(Header) ? Header : <Header />;
  if (Platform.OS === 'web') {
    return (
      <FlatList
        {...list}
        ListHeaderComponent={
          <>
            <RefreshButton onRefresh={onRefresh} refreshing={refreshing} />
            {header}
          </>
        }
      />
    );
  }
  return (
    <FlatList
      {...list}
      ListHeaderComponent={header}
      refreshControl={
        <RefreshControl colors={[colors.primary]} onRefresh={onRefresh} refreshing={refreshing} />
      }
    />
  );
}
