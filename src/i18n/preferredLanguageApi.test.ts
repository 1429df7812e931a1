/*
 * Checks where a language choice is sent and in which order, with Supabase and the web request
 * replaced by mocks. The API client itself is not mocked, so the assertions see the request as it
 * passes it on. Each test starts with a signed-in user and a working web API, and then changes
 * what it needs.
 */
import { fetchWebApi } from '@/runtime/network/webApiClient';

import { syncNewestPreferredLanguage, syncPreferredLanguage } from './preferredLanguageApi';

/**
 * Jest moves jest.mock calls to the top of the file and lets their factories use outer variables
 * only if the names begin with "mock".
 */
const mockUpdateUser = jest.fn();
const mockUpdateRow = jest.fn();
let mockSession: { user: { id: string } } | null;

jest.mock('@/runtime/backend/supabaseClient', () => ({
  getSupabase: () => ({
    auth: {
      // Reads mockSession at the time of the call, so a test can sign the user out beforehand.
      getSession: async () => ({ data: { session: mockSession } }),
      updateUser: mockUpdateUser,
    },
    from: (table: string) => ({
      update: (values: object) => ({
        // Passes on the table and the filter as well, so that a test can check which row is
        // updated.
        eq: async (column: string, id: string) => mockUpdateRow(table, values, column, id),
      }),
    }),
  }),
}));
jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));

const request = jest.mocked(fetchWebApi);
const failed = { ok: false, status: 503, error: 'network_server', failure: 'server' } as const;

beforeEach(() => {
  mockSession = { user: { id: 'ann' } };
  // mockReset also drops results queued with mockReturnValueOnce, which would otherwise leak into
  // the next test.
  mockUpdateUser.mockReset().mockResolvedValue({ error: null });
  mockUpdateRow.mockReset();
  request.mockReset().mockResolvedValue({ ok: true, data: {} });
});

test("stores the language in the user's metadata and with the web API", async () => {
  await syncPreferredLanguage('zh-TW');
  expect(mockUpdateUser).toHaveBeenCalledWith({ data: { preferred_language: 'zh-TW' } });
  const body = '{"preferred_language":"zh-TW"}';
  expect(request).toHaveBeenCalledWith(
    '/api/user/preferred-language',
    expect.objectContaining({ method: 'POST', body }),
    expect.anything(),
  );
  expect(mockUpdateRow).not.toHaveBeenCalled();
});

test('updates the table directly when the web API fails', async () => {
  request.mockResolvedValue(failed);
  await syncPreferredLanguage('en');
  // The time of the update varies, so only its ISO form in UTC is checked.
  const values = { preferred_language: 'en', updated_at: expect.stringMatching(/^\d{4}-.*Z$/) };
  expect(mockUpdateRow).toHaveBeenCalledWith('users', values, 'id', 'ann');
});

test('sends nothing when no user is signed in', async () => {
  mockSession = null;
  await syncPreferredLanguage('en');
  expect(mockUpdateUser).not.toHaveBeenCalled();
  expect(request).not.toHaveBeenCalled();
});

test('sends the latest of several quick changes last, even after a failure', async () => {
  let endFirst = (_failure: Error) => {};
  // The first update hangs until endFirst rejects it, which leaves time for two more choices to
  // arrive.
  mockUpdateUser.mockReturnValueOnce(new Promise((_, reject) => (endFirst = reject)));
  const first = syncNewestPreferredLanguage('zh-CN');
  await syncNewestPreferredLanguage('en');
  await syncNewestPreferredLanguage('zh-TW');
  // The later calls have already resolved, yet nothing more was sent while the first was pending.
  expect(mockUpdateUser).toHaveBeenCalledTimes(1);

  endFirst(new Error('offline'));
  // Would throw if the failure reached the caller. Once it resolves, the waiting choice has been
  // sent too.
  await first;
  const languages = mockUpdateUser.mock.calls.map(([{ data }]) => data.preferred_language);
  // 'en' was replaced by 'zh-TW' while it waited, so it is never sent.
  expect(languages).toEqual(['zh-CN', 'zh-TW']);
});
