// Sets of ids that are held as state: a change makes a new one.

export const withId = (ids: ReadonlySet<string>, id: string) => new Set([...ids, id]);

export const withoutId = (ids: ReadonlySet<string>, id: string) =>
  new Set([...ids].filter((other) => other !== id));
