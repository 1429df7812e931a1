const MESSAGES = {
  invalid_search_query: 'Please check your search filters.',
  query_failed: 'Search is temporarily unavailable.',
  rpc_failed: 'Search is temporarily unavailable.',
};

/** Screens choose their text by `code`; the message is for developers. */
export interface CoachSearchError {
  code: keyof typeof MESSAGES;
  message: string;
}

export function searchError(
  code: CoachSearchError['code'],
  message: string = MESSAGES[code],
): CoachSearchError {
  return { code, message };
}
