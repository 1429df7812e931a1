/**
 * For a list with a stable `renderItem`: a cell re-renders only when its item or its index changes.
 * `FlatList` supports this property, but its types do not list it.
 */
export const KEEPS_CELLS: object = { strictMode: true };
