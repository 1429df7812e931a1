import { isValidElement, type Ref } from 'react';
import {
  FlatList,
  type FlatListProps,
  InteractionManager,
  Platform,
  RefreshControl,
} from 'react-native';

import { requestAgain } from '../states/requestAgain';
import { useTheme } from '../theme';
import { HeaderRefresh } from './HeaderRefresh';
import { KEEPS_CELLS } from './keepsCells';

interface RefreshableListProps<Item> extends Omit<
  FlatListProps<Item>,
  'refreshControl' | 'refreshing' | 'onRefresh'
> {
  ref?: Ref<FlatList<Item>> | undefined;
  refreshing: boolean;
  onRefresh: () => void;
}

const BROWSER_STYLE: object = {
  // A browser would move a list whose rows it has not drawn yet: it holds on to the end that it
  // sees, and leaps over every row that is put before it.
  overflowAnchor: 'none',
  // The library moves each list to a layer of its own, which makes a browser put nearly every part
  // of the rows on one, too, and go through them all in each frame.
  transform: 'none',
};

// Else a list draws further rows only once the browser rests, which a busy one may not do for long.
if (Platform.OS === 'web') InteractionManager.setDeadline(16);

/** A list that is pulled down to refresh; in a browser a button in the page's header does that. */
export function RefreshableList<Item>({
  refreshing,
  onRefresh,
  ListHeaderComponent: Header,
  ...list
}: RefreshableListProps<Item>) {
  const { colors } = useTheme();
  const header = !Header || isValidElement(Header) ? Header : <Header />;
  if (Platform.OS === 'web') {
    return (
      <>
        <HeaderRefresh onRefresh={onRefresh} refreshing={refreshing} />
        <FlatList
          {...KEEPS_CELLS}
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
        <RefreshControl
          colors={[colors.primary]}
          onRefresh={() => requestAgain(onRefresh)}
          refreshing={refreshing}
        />
      }
    />
  );
}
