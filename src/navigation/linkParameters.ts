import type { StackTab, TabStacks } from './routes';

type QueryNames<Stack> = {
  [Screen in keyof Stack]?: readonly (keyof NonNullable<Stack[Screen]> & string)[];
};

/** The query parameters that a link may pass to each screen, besides those in its path. */
const QUERY_NAMES: { [Tab in StackTab]?: QueryNames<TabStacks[Tab]> } = {
  SearchTab: {
    SearchResults: [
      'q',
      'query',
      'sportType',
      'dateStart',
      'dateEnd',
      'riders',
      'resortIds',
      'minPrice',
      'maxPrice',
      'languageCodes',
      'languageOtherQuery',
      'teachingStyleCodes',
      'coachLevel',
      'sort',
    ],
  },
  MessagesTab: { ThreadDetail: ['orderId'] },
  BookingsTab: {
    PaymentReturn: ['orderId', 'order_id', 'sessionId', 'session_id', 'result'],
    OrderSuccess: ['paymentStatus', 'status'],
  },
};

export function queryNamesOf(screen: string | undefined): readonly string[] {
  const screens = Object.values(QUERY_NAMES).flatMap((stack) =>
    Object.entries<readonly string[]>(stack),
  );
  return screens.find(([name]) => name === screen)?.[1] ?? [];
}
