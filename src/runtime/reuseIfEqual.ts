/**
 * Returns the known object if nothing has changed, so that components that show it do not
 * re-render.
 */
export const reuseIfEqual = <Part>(known: Part | undefined, fresh: Part): Part =>
  known !== undefined && JSON.stringify(known) === JSON.stringify(fresh) ? known : fresh;

/** Returns the known list if it holds the same objects in the same order. */
export const reuseIfSame = <Item>(known: Item[], fresh: Item[]): Item[] =>
  known.length === fresh.length && known.every((item, place) => item === fresh[place])
    ? known
    : fresh;
