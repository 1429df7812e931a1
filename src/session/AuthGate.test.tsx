/*
 * Renders the gate with a mocked useAuth and checks which text appears and how often the user is
 * redirected. Each case renders twice, because a redirect must not repeat when the page renders
 * again.
 */
import { screen } from '@testing-library/react-native';

import { replaceWithAuth } from '@/navigation/rootNavigation';
import type { AuthRedirect } from '@/navigation/routes';
import { renderWithProviders } from '@/testing/renderWithProviders';
import { guestAuth, userAuth } from '@/testing/testAuth';
import { AppText } from '@/ui/content/AppText';

import { AuthGate } from './AuthGate';
import { useAuth } from './AuthProvider';

jest.mock('@/navigation/rootNavigation');
jest.mock('./AuthProvider');

const REDIRECT: AuthRedirect = { screen: 'Main', params: { screen: 'SavedTab' } };

test.each([
  ['redirects a guest once', guestAuth, 'Loading…', 1],
  ['waits while the session is loading', { ...guestAuth, loading: true }, 'Loading…', 0],
  ['shows the page to a signed-in user', userAuth(), 'Orders', 0],
])('%s', (_case, auth, text, redirects) => {
  jest.mocked(useAuth).mockReturnValue(auth);
  // Most pages create a new redirect object at each render.
  const gate = () => (
    <AuthGate redirect={{ ...REDIRECT }}>
      <AppText>Orders</AppText>
    </AuthGate>
  );
  // The second render passes an equal but new redirect object, so a guard that compared it by
  // identity would redirect twice.
  renderWithProviders(gate()).rerender(gate());
  screen.getByText(text);
  expect(jest.mocked(replaceWithAuth).mock.calls).toEqual(Array(redirects).fill([REDIRECT]));
  // The calls would otherwise count towards the next case, which expects none.
  jest.clearAllMocks();
});
