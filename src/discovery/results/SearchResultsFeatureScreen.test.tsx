import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, screen } from '@testing-library/react-native';

import type { TabStacks } from '@/navigation/routes';
import { renderWithProviders } from '@/testing/renderWithProviders';
import { userAuth } from '@/testing/testAuth';
import { testCoach } from '@/testing/testCoach';

import { mobileSearchCoaches, type CoachSearchResult } from '../services/coachSearchService';
import { SearchResultsFeatureScreen } from './SearchResultsFeatureScreen';

const mockAuth = userAuth();
const mockDrawn: string[] = [];

jest.mock('@/session/AuthProvider', () => ({ useAuth: () => mockAuth }));
jest.mock('../services/coachSearchService');
jest.mock('../services/savedCoaches', () => ({
  getSavedCoachIds: async () => new Set(),
  setCoachSaved: async () => ({ ok: true }),
}));
jest.mock('../card/CoachCardPrice', () => ({ CoachCardPrice: () => null }));
jest.mock('../card/CoachCardHead', () => ({
  CoachCardHead({ coach }: { coach: { coachId: string } }) {
    mockDrawn.push(coach.coachId);
    return null;
  },
}));

const Stack = createNativeStackNavigator<TabStacks['SearchTab']>();

const page = (letters: string, nextCursor?: string): CoachSearchResult => ({
  items: [...letters].map((letter) => testCoach(letter)),
  total: 6,
  page: 1,
  pageSize: 3,
  hasMore: nextCursor !== undefined,
  nextCursor,
});

/** Which coaches were drawn since this was last asked. */
const drawn = () => [...new Set(mockDrawn.splice(0))].join('');

test('a coach is drawn again only when something of it changes', async () => {
  const search = jest.mocked(mobileSearchCoaches);
  search.mockResolvedValueOnce(page('abc', 'next')).mockResolvedValueOnce(page('def'));
  renderWithProviders(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen component={SearchResultsFeatureScreen} name="SearchResults" />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const loadMore = await screen.findByRole('button', { name: 'Load more' });
  expect(drawn()).toBe('abc');
  fireEvent.press(loadMore);
  await screen.findByText('You have reached the end of the list.');
  expect(drawn()).toBe('def');

  const [, second] = screen.getAllByRole('button', { name: 'Save coach' });
  fireEvent.press(second ?? loadMore);
  await screen.findByText('Coach saved.');
  expect(drawn()).toBe('b');
});
