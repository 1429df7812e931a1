/**
 * For a list whose `renderItem` stays the same function: a cell is then drawn again only when its
 * item or its place changes. The list knows this property, its types do not.
 */
export const KEEPS_CELLS: object = { strictMode: true };
