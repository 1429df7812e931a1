import { createContext } from 'react';

/**
 * Runs the request of a sheet. `refusalOf` returns the text for the user if the server has refused it.
 */
export type RunSheetRequest = <Result>(
  request: () => Promise<Result>,
  refusalOf: (result: Result) => string | undefined,
) => Promise<Result>;

/** Lets a page know about the requests of its sheets. Other pages need not. */
export const SheetRequestContext = createContext<RunSheetRequest>((request) => request());
