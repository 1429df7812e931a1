// Immutable updates, for sets of ids in state.

export const withId = (ids: ReadonlySet<string>, id: string) => new Set([...ids, id]);

export const withoutId = (ids: ReadonlySet<string>, id: string) =>
  new Set([...ids].filter((other) => other !== id));
