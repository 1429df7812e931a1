/*
 * Renders the results screen in a navigator and records which coaches draw again when a page is
 * added and when one coach is saved. The search and the saved coaches are mocked, and a stub for
 * the head of the card notes its coach in mockRendered. A needless render therefore shows up as an
 * extra letter in the next comparison.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, screen } from '@testing-library/react-native';

import type { TabStacks } from '@/navigation/routes';
import { renderWithProviders } from '@/testing/renderWithProviders';
import { userAuth } from '@/testing/testAuth';
import { testCoach } from '@/testing/testCoach';

import { mobileSearchCoaches, type CoachSearchResult } from '../api/coachSearchApi';
import { SearchResultsFeatureScreen } from './SearchResultsFeatureScreen';

/**
 * Jest moves the mock calls above the imports and lets their factories use outer variables whose
 * names start with mock.
 */
const mockAuth = userAuth();
const mockRendered: string[] = [];

jest.mock('@/session/AuthProvider', () => ({ useAuth: () => mockAuth }));
jest.mock('../api/coachSearchApi');
jest.mock('../api/savedCoachesApi', () => ({
  getSavedCoachIds: async () => new Set(),
  setCoachSaved: async () => ({ ok: true }),
}));
jest.mock('../card/CoachCardPrice', () => ({ CoachCardPrice: () => null }));
jest.mock('../card/CoachCardHead', () => ({
  CoachCardHead({ coach }: { coach: { coachId: string } }) {
    mockRendered.push(coach.coachId);
    return null;
  },
}));

const Stack = createNativeStackNavigator<TabStacks['SearchTab']>();

/**
 * hasMore follows from the cursor, as CoachListing refuses a page in which the two disagree.
 */
const page = (letters: string, nextCursor?: string): CoachSearchResult => ({
  items: [...letters].map((letter) => testCoach(letter)),
  total: 5,
  page: 1,
  pageSize: 3,
  hasMore: nextCursor !== undefined,
  nextCursor,
});

/** Returns the coaches that have rendered since the last call. */
const rendered = () => [...new Set(mockRendered.splice(0))].join('');

test('re-renders a coach only when its data changes', async () => {
  const search = jest.mocked(mobileSearchCoaches);
  search.mockResolvedValueOnce(page('abc', 'next')).mockResolvedValueOnce(page('de'));
  renderWithProviders(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen component={SearchResultsFeatureScreen} name="SearchResults" />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const loadMore = await screen.findByRole('button', { name: 'Load more' });
  expect(rendered()).toBe('abc');
  fireEvent.press(loadMore);
  await screen.findByText('You have reached the end of the list.');
  // Adding d and e must leave a, b and c alone.
  expect(rendered()).toBe('de');

  // The second save button belongs to b, so b is the one letter expected at the end.
  const [, second] = screen.getAllByRole('button', { name: 'Save coach' });
  fireEvent.press(second ?? loadMore);
  await screen.findByText('Coach saved.');
  expect(rendered()).toBe('b');
});
