/*
 * Drives the whole coach page through a real navigation stack, while the session, root navigation
 * and server calls are mocked. Each test describes a coach as raw page data, which the real record
 * reader turns into the model that the mocked request returns. The tests then press buttons by
 * their accessible names and check the visible texts or the calls that reached the mocks. A test
 * has to set the reply of a request before the press that triggers it.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, screen } from '@testing-library/react-native';

import { navigateToAuth, openTabPage } from '@/navigation/rootNavigation';
import type { TabStacks } from '@/navigation/routes';
import { useAuth } from '@/session/AuthProvider';
import { renderWithProviders } from '@/testing/renderWithProviders';
import { guestAuth, userAuth } from '@/testing/testAuth';

import { fetchMobileCoachCertificateImageUrls, mobileGetCoachDetail } from '../api/coachDetailApi';
import { fetchMobileCoachReviewsPage } from '../api/coachReviewsApi';
import { ensureCoachConsultationThread } from '../api/consultationApi';
import type { MobileCoachDetail } from '../coachDetailTypes';
import { readCoachDetail } from '../records/coachDetailRecord';
import { readReviews } from '../records/coachReviews';
import { CoachDetailFeatureScreen } from './CoachDetailFeatureScreen';

// Adds only a yen sign and converts nothing, so 9000 must appear as "¥9000", and a euro amount
// sent through it by mistake would show up with the wrong sign.
jest.mock('@/i18n/CurrencyProvider', () => ({
  useCurrency: () => ({ formatJpy: (amount: number) => `¥${amount}` }),
}));
jest.mock('@/navigation/rootNavigation');
jest.mock('@/platform/media/videoPlayer', () => ({ VideoPlayer: () => null }));
jest.mock('@/platform/media/webView', () => ({ WebPage: () => null }));
jest.mock('@/session/AuthProvider');
// Automatic mocks return undefined, so each test supplies the replies it needs.
jest.mock('../api/coachDetailApi');
jest.mock('../api/coachReviewsApi');
jest.mock('../api/consultationApi');
// This request gets a fixed reply instead, because every test triggers it: no coach is saved at
// the start.
jest.mock('../api/savedCoachesApi', () => ({ getSavedCoachIds: async () => new Set() }));

const Stack = createNativeStackNavigator<TabStacks['SearchTab']>();
/**
 * An empty screen is enough, since the tests only need the booking route to exist.
 */
const Wizard = () => null;
/**
 * The coach made by resort() offers "r" but not "other", so a booking has to skip the first resort
 * of the search.
 */
const PARAMS = { id: 'coach', search: { riders: 2, resortIds: ['other', 'r'] } };

/**
 * Opens the page and waits until the coach's name is visible, so callers can press buttons right
 * away. Fields in "known" override what the reader made of the raw page.
 */
async function open(
  page: object,
  { isGuest = false, known = {} as Partial<MobileCoachDetail> } = {},
) {
  jest.mocked(useAuth).mockReturnValue(isGuest ? guestAuth : userAuth());
  const coach = readCoachDetail(
    { coachId: 'coach', publicName: 'Ann', ...page },
    PARAMS.search,
    'en',
  );
  jest.mocked(mobileGetCoachDetail).mockResolvedValue({ coach: { ...coach, ...known } });
  renderWithProviders(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen
          component={CoachDetailFeatureScreen}
          initialParams={PARAMS}
          name="CoachDetail"
        />
        <Stack.Screen component={Wizard} name="BookingWizard" />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await screen.findByText('Ann');
}

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

// Clears recorded calls, on which the exact call counts and lists below depend. Implementations
// set with mockReturnValue or mockResolvedValue stay in place.
beforeEach(() => jest.clearAllMocks());

const resort = (settlementCurrency: string, privatePrice: number) => ({
  supportedResorts: [{ id: 'r', pricingConfirmed: true, privatePrice, settlementCurrency }],
  hasAvailability: true,
});

// The last row has neither a price nor free slots: asking for the price wins, and the button stays
// enabled.
test.each([
  [resort('JPY', 9000), '¥9000', 'Book lesson'],
  [resort('EUR', 85), 'EUR 85', 'Book lesson'],
  [{ ...resort('EUR', 85.5), hasAvailability: false }, 'EUR 85.50', 'No slots'],
  [{ hasAvailability: false }, 'Ask coach', 'Price to confirm'],
])('shows the price and the next step for %j', async (page, price, step) => {
  await open(page);
  screen.getByText(price);
  // The state may be absent on an enabled button, which then counts as not disabled.
  const button = screen.getByRole('button', { name: step });
  expect(button.props.accessibilityState?.disabled ?? false).toBe(step === 'No slots');
});

test('without a price, the next step is to contact the coach', async () => {
  const ask = jest.mocked(ensureCoachConsultationThread);
  // The error carries its own message, but the user is expected to see the general text.
  ask.mockResolvedValue({ ok: false, error: { code: 'query_failed', message: 'OWN_PROFILE' } });
  await open({});
  press('Price to confirm');
  await screen.findByText('Could not open the coach conversation.');
  expect(ask).toHaveBeenCalledWith('coach');
});

test('a conversation that opens late does not navigate away from a booking', async () => {
  // The promise below runs its callback at once, so this placeholder has been replaced before the
  // page opens. It lets the test choose when the reply arrives.
  let respond = (_thread: { ok: true; threadId: string }) => {};
  jest.mocked(ensureCoachConsultationThread).mockReturnValue(
    new Promise((resolve) => {
      respond = resolve;
    }),
  );
  await open(resort('JPY', 9000));
  // The order matters: the conversation must still be pending when the booking opens.
  ['Contact coach', 'Book lesson'].forEach(press);
  // Without act, the check could run before the page has handled the reply, and would pass without
  // proving anything.
  await act(async () => respond({ ok: true, threadId: 'thread' }));
  expect(openTabPage).not.toHaveBeenCalled();
});

test('a guest signs in first, then returns to this page or continues to the booking', async () => {
  await open(resort('JPY', 9000), { isGuest: true });
  ['Save coach', 'Contact coach', 'Book lesson'].forEach(press);
  // Saving and contacting both lead back to this page with its search intact. Only booking
  // continues to another screen, so the expected list is page, page, booking.
  const page = { screen: 'CoachDetail', params: PARAMS };
  const params = { coachId: 'coach', search: PARAMS.search, resortId: 'r' };
  const booking = { screen: 'BookingWizard', params };
  expect(jest.mocked(navigateToAuth).mock.calls).toEqual(
    [page, page, booking].map((target) => [
      { screen: 'Main', params: { screen: 'SearchTab', params: target } },
    ]),
  );
});

/**
 * Makes one review per letter, with the letter as both id and name: "ABC" gives three reviews.
 */
const reviews = (names: string) =>
  readReviews([...names].map((name) => ({ id: name, studentName: name, overallScore: 9 })));

test('expands reviews, loads them page by page, and collapses them again', async () => {
  const load = jest.mocked(fetchMobileCoachReviewsPage);
  const page = { page: 2, pageSize: 3, total: 5, hasMore: false };
  // The first page holds A, B and C of 5 reviews, but C stays hidden until the list is expanded.
  await open({ reviews: reviews('ABC'), reviewPageSize: 3, reviewTotal: 5 });
  expect(screen.queryByText('C')).toBeNull();
  press('View all 5 reviews');
  screen.getByText('C');

  // An empty page counts as a failure while more reviews are due. The page number must not
  // advance, so the retry asks for page 2 again.
  load.mockResolvedValueOnce({ ...page, reviews: [] });
  press('Load more reviews');
  await screen.findByText('Could not load more reviews. Please try again later.');
  // C comes back on the second page, as happens when the list shifts between requests.
  load.mockResolvedValueOnce({ ...page, reviews: reviews('CDE') });
  press('Load more reviews');
  await screen.findByText('E');
  expect(load).toHaveBeenLastCalledWith('coach', 'en', 2, 3);
  press('Show fewer reviews');
  expect(screen.queryByText('C')).toBeNull();
});

test('requests pictures of certificates until they have loaded', async () => {
  const load = jest.mocked(fetchMobileCoachCertificateImageUrls);
  const certificates = ['a', 'b'].map((displayKey) => ({
    displayKey,
    display: { org: displayKey },
  }));
  const page = { certificates, showCertificateImages: true };
  const { certifications } = readCoachDetail(page, undefined, 'en');
  // Pictures are marked as existing after reading, and the result is passed to open() as an
  // override.
  const known = { certifications: certifications.map((entry) => ({ ...entry, hasImage: true })) };
  await open(page, { known });

  // A reply without any picture is a failure: it shows the message and leaves the next opening
  // free to ask again.
  load.mockResolvedValueOnce(new Map());
  press('View credential images');
  await screen.findByText('Could not load credential images. Please try again later.');
  expect(screen.getAllByText('Image unavailable')).toHaveLength(2);
  press('Hide credential images');

  // One picture out of two is enough to count as loaded, even though "a" still has none.
  load.mockResolvedValueOnce(new Map([['b', 'https://tarnova.example/b.png']]));
  press('View credential images');
  await screen.findByRole('img', { name: 'b' });
  expect(screen.getAllByText('Image unavailable')).toHaveLength(1);
  press('Hide credential images');
  press('View credential images');
  // Three openings cause two requests: one failed, one succeeded, and the last reused the loaded
  // pictures.
  expect(load).toHaveBeenCalledTimes(2);
});
