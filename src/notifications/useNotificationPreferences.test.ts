import { act, renderHook, waitFor } from '@testing-library/react-native';

import { currentSession } from '@/runtime/backend/currentSession';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { later, lost, fakePushDevice } from '@/testing/fakePushDevice';

import { useNotificationPreferences } from './useNotificationPreferences';

jest.mock('@/runtime/network/webApiClient');
jest.mock('@/runtime/backend/currentSession');

/** Turns the switch on twice for "ann", and returns before the server has responded. */
async function whileSaving() {
  const response = later();
  const { sent, responses } = await fakePushDevice({
    'PATCH notification-preferences': () => response.promise,
  });
  const onNotice = jest.fn();
  const hook = renderHook(
    (userId: string | null) => useNotificationPreferences({ userId, locale: 'en', onNotice }),
    { initialProps: 'ann' },
  );
  await waitFor(() => expect(hook.result.current.loading).toBe(false));
  await act(async () => {
    void hook.result.current.toggleMarketing(true);
    void hook.result.current.toggleMarketing(true);
  });
  return { ...hook, response, responses, onNotice, saves: sent('PATCH notification-preferences') };
}

test("a change is shown at once, sent once, and replaced by the server's value", async () => {
  const { result, response, onNotice, saves } = await whileSaving();
  expect([result.current.marketingEmail, result.current.isSaving('marketing')]).toEqual([
    true,
    true,
  ]);
  const idempotencyKey = expect.stringMatching(/^marketing-email:ann:\d+:grant$/);
  expect(saves).toMatchObject([{ body: { marketingEmail: true, locale: 'en', idempotencyKey } }]);
  await act(async () => response.arrive({ marketingEmail: false }));
  expect(result.current.marketingEmail).toBe(false);
  expect(onNotice.mock.calls).toEqual([['marketing_saved']]);
});

test('a response for a user who has signed out is ignored', async () => {
  const { result, rerender, response, onNotice } = await whileSaving();
  jest.mocked(currentSession).mockResolvedValue(null);
  rerender(null);
  await act(async () => response.arrive({ marketingEmail: true }));
  expect(result.current).toMatchObject({ marketingEmail: false, loading: false });
  expect(onNotice).not.toHaveBeenCalled();
});

test('a failure is reported to a user who has only left the page', async () => {
  const { unmount, response, onNotice } = await whileSaving();
  unmount();
  await act(async () => response.arrive(lost()));
  expect(onNotice.mock.calls).toEqual([['save_failed']]);
});

test.each([
  ['at once', () => ({ marketingEmail: true }), 'marketing_saved'],
  ['when the connection returns', lost, 'save_failed'],
])(
  'after a lost response, the switch shows what the server has stored %s',
  async (_when, respond, notice) => {
    const subscribe = jest.spyOn(mobileNetworkRuntime, 'subscribeForeground');
    const { result, response, responses, onNotice } = await whileSaving();
    responses['GET notification-preferences'] = respond;
    await act(async () => response.arrive(lost()));
    expect(onNotice.mock.calls).toEqual([[notice]]);
    responses['GET notification-preferences'] = () => ({ marketingEmail: true });
    await act(async () => void (await subscribe.mock.lastCall?.[1]({} as never)));
    expect(result.current.marketingEmail).toBe(true);
  },
);

test('a consent that failed to load is loaded again when the connection returns, but only once', async () => {
  const { responses, sent } = await fakePushDevice({ 'GET notification-preferences': lost });
  const subscribe = jest.spyOn(mobileNetworkRuntime, 'subscribeForeground');
  const { result } = renderHook(() =>
    useNotificationPreferences({ userId: 'ann', locale: 'en', onNotice: jest.fn() }),
  );
  await waitFor(() => expect(result.current.loading).toBe(false));
  responses['GET notification-preferences'] = () => ({ marketingEmail: true });
  const comeBack = () => act(async () => void (await subscribe.mock.lastCall?.[1]({} as never)));
  await comeBack();
  await comeBack();
  expect(result.current.marketingEmail).toBe(true);
  expect(sent('GET notification-preferences')).toHaveLength(2);
});
