/*
 * Tests the marketing switch of the preferences hook while a save is still open. A shared helper
 * stops at that moment, and each test then decides what happens before the server answers:
 * nothing, or a sign-out.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';

import { later, pushPhone } from '@/testing/pushPhone';

import { useNotificationPreferences } from './notificationPreferencesHook';

jest.mock('@/runtime/network/webApiClient');
jest.mock('@/session/currentSession');

/** Ann has turned the switch on twice, and the server has not answered. */
async function whileSaving() {
  const answer = later();
  const { sent } = await pushPhone({ 'PATCH notification-preferences': () => answer.promise });
  const onNotice = jest.fn();
  // The user id is a prop of the hook's wrapper, so that a test can sign the user out by rendering
  // again with null.
  const hook = renderHook(
    (userId: string | null) => useNotificationPreferences({ userId, locale: 'en', onNotice }),
    { initialProps: 'ann' },
  );
  await waitFor(() => expect(hook.result.current.loading).toBe(false));
  // Neither call is awaited, since both would wait for an answer that the test still holds back.
  await act(async () => {
    void hook.result.current.toggleMarketing(true);
    void hook.result.current.toggleMarketing(true);
  });
  return { ...hook, answer, onNotice, saves: sent('PATCH notification-preferences') };
}

// The server answers false to a request for true, which proves that the final value comes from the
// response.
test("a change shows at once, is sent once, and gives way to the server's value", async () => {
  const { result, answer, onNotice, saves } = await whileSaving();
  expect([result.current.marketingEmail, result.current.isSaving('marketing')]).toEqual([
    true,
    true,
  ]);
  const idempotencyKey = expect.stringMatching(/^marketing-email:ann:\d+:grant$/);
  expect(saves).toMatchObject([{ body: { marketingEmail: true, locale: 'en', idempotencyKey } }]);
  await act(async () => answer.arrive({ marketingEmail: false }));
  expect(result.current.marketingEmail).toBe(false);
  expect(onNotice.mock.calls).toEqual([['marketing_saved']]);
});

// The user is gone before the answer arrives, so its true must neither turn the switch on nor
// cause a notice.
test('an answer for somebody who has signed out is dropped', async () => {
  const { result, rerender, answer, onNotice } = await whileSaving();
  rerender(null);
  await act(async () => answer.arrive({ marketingEmail: true }));
  expect(result.current).toMatchObject({ marketingEmail: false, loading: false });
  expect(onNotice).not.toHaveBeenCalled();
});
