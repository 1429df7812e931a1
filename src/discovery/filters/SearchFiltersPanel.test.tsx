/*
 * Tests the filters panel through what a user sees and presses, with the coach search and the
 * suggestions mocked. Fake timers make the pauses before requests exact: the tests step just short
 * of 250 ms and then over it. They cover the count on the button, the keyword lookup and the
 * treatment of the default teaching style. Edits are judged by the draft that `onApply` receives.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';

import type { CoachSearchRouteParams } from '@/navigation/routes';
import { renderOnPage } from '@/testing/renderOnPage';

import { mobileSearchCoaches, type CoachSearchResult } from '../api/coachSearchApi';
import { fetchSearchSuggestions } from '../api/searchSuggestions';
import { filtersDraftFromParams } from './filtersDraft';
import { SearchFiltersPanel } from './SearchFiltersPanel';

// Gives prices a fixed format that does not depend on a currency provider.
jest.mock('@/i18n/CurrencyProvider', () => ({
  useCurrency: () => ({ formatJpyShort: (amount: number) => `¥${amount}` }),
}));
// Automatic mocks return undefined, so each test sets the responses it needs.
jest.mock('../api/coachSearchApi');
jest.mock('../api/searchSuggestions');
const search = jest.mocked(mobileSearchCoaches);
const suggest = jest.mocked(fetchSearchSuggestions);

/**
 * The async timer call also lets promises settle between timers, and act applies the resulting
 * state updates before the next check.
 */
const wait = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
const check = (name: string) => fireEvent.press(screen.getByRole('checkbox', { name }));
/**
 * The tests read only the total, so the list of coaches can stay empty.
 */
const found = (total: number): CoachSearchResult => ({
  items: [],
  total,
  page: 1,
  pageSize: 1,
  hasMore: false,
});

/**
 * The second argument is replaced as a whole: passing {} leaves the result count undefined instead
 * of 7.
 */
function open(
  params: CoachSearchRouteParams = { q: 'Hakuba', resortIds: ['hakuba'] },
  { resultCount }: { resultCount?: number } = { resultCount: 7 },
) {
  const onApply = jest.fn();
  const draft = filtersDraftFromParams(params);
  renderOnPage(
    <SearchFiltersPanel
      draft={draft}
      onApply={onApply}
      onClear={jest.fn()}
      onClose={jest.fn()}
      priceBuckets={[]}
      resorts={[
        { id: 'hakuba', name: 'Hakuba' },
        { id: 'niseko', name: 'Niseko United' },
      ]}
      resultCount={resultCount}
      visible
    />,
  );
  // The draft is returned so that a test can state just the fields that should differ from it.
  return { draft, onApply };
}

beforeEach(() => {
  jest.useFakeTimers();
  // A reset also removes implementations, so no response carries over into the next test.
  search.mockReset();
  suggest.mockReset();
});

test('the button shows the count for the newest filters, whichever response arrives last', async () => {
  // Collects the resolvers in the order of the requests, so the test can answer them in any order.
  const responders: ((result: CoachSearchResult) => void)[] = [];
  search.mockImplementation(() => new Promise((resolve) => responders.push(resolve)));
  open();
  screen.getByText('View 7 coaches');
  await wait(250);
  fireEvent.press(screen.getByRole('radio', { name: 'Snowboard' }));
  // One millisecond short of the pause, the press has not yet sent the second request.
  await wait(249);
  expect(responders).toHaveLength(1);
  await wait(1);
  // The newer request is answered first with 3 and the older one afterwards with 9, which must not
  // overwrite it.
  await act(async () => responders[1]?.(found(3)));
  await act(async () => responders[0]?.(found(9)));
  screen.getByText('View 3 coaches');
});

test('the button names no number until one is known', async () => {
  search.mockResolvedValue(found(0));
  // Without a known count the button has a neutral text; a count of 0 is known and is shown as a
  // number.
  open({}, {});
  screen.getByText('View results');
  await wait(250);
  screen.getByText('View 0 coaches');
});

test('looks up a keyword after a pause; choosing a resort replaces the previous one', async () => {
  search.mockResolvedValue(found(1));
  suggest.mockResolvedValue([{ type: 'resort', id: 'niseko', label: 'Niseko United' }]);
  const { draft, onApply } = open();
  const keyword = screen.getByLabelText('Keyword or resort');
  // The keyword that the panel opens with is not looked up, however long it stays.
  await wait(1000);
  expect(suggest).not.toHaveBeenCalled();

  // A single letter sends no lookup even after a full second, and "ni" is replaced after 100 ms,
  // so only "nis" is requested.
  fireEvent.changeText(keyword, 'n');
  await wait(1000);
  fireEvent.changeText(keyword, 'ni');
  await wait(100);
  fireEvent.changeText(keyword, 'nis');
  await wait(250);
  expect(suggest.mock.calls).toEqual([['nis', 'en']]);

  // Choosing a suggestion fills in the keyword without looking it up again. The suggestion button
  // disappears and the resort remains as a checkbox.
  fireEvent.press(screen.getByRole('button', { name: 'Niseko United' }));
  await wait(1000);
  expect(suggest).toHaveBeenCalledTimes(1);
  expect(screen.queryByRole('button', { name: 'Niseko United' })).toBeNull();
  screen.getByRole('checkbox', { name: 'Niseko United' });

  fireEvent.press(screen.getByText('View 1 coach'));
  // The resort list holds only niseko: hakuba, from the opening parameters, was replaced and not
  // kept beside it.
  expect(onApply).toHaveBeenCalledWith({ ...draft, q: 'Niseko United', resortIds: ['niseko'] });
});

// Each row gives the opening parameters, the edit and the styles expected on applying. In the
// second row carving replaces the default, and piste lessons are then added as a real choice. In
// the last row the opening keyword marks the same preset style as chosen, so carving joins it.
test.each<[string, CoachSearchRouteParams, () => void, string[]]>([
  ['the first chosen style replaces it', {}, () => check('Carving'), ['carving']],
  [
    'a second chosen style is added',
    {},
    () => ['Carving', 'Piste lessons'].forEach(check),
    ['carving', 'piste_lessons'],
  ],
  [
    'a keyword searches for coaches of any style',
    {},
    () => fireEvent.changeText(screen.getByLabelText('Keyword or resort'), 'Ben'),
    [],
  ],
  [
    'with a keyword, the style was chosen and stays',
    { q: 'Ben' },
    () => check('Carving'),
    ['piste_lessons', 'carving'],
  ],
])('piste lessons are only a default: %s', async (_case, query, edit, styles) => {
  search.mockResolvedValue(found(1));
  suggest.mockResolvedValue([]);
  const { onApply } = open({ ...query, teachingStyleCodes: ['piste_lessons'] });
  edit();
  // Waits for the new count, because the button is found by the text "View 1 coach" and starts out
  // with 7.
  await wait(1000);
  fireEvent.press(screen.getByText('View 1 coach'));
  expect(onApply).toHaveBeenCalledWith(expect.objectContaining({ teachingStyleCodes: styles }));
});
