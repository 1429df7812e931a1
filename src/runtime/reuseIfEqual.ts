/**
 * Returns the known object if nothing has changed, so that components that show it do not
 * re-render.
 */
export const reuseIfEqual = <Part>(known: Part | undefined, fresh: Part): Part =>
  known !== undefined && JSON.stringify(known) === JSON.stringify(fresh) ? known : fresh;
