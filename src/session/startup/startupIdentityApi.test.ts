import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { testSession } from '@/testing/freshNetwork';

import { askForIdentityEarly, loadStartupIdentity } from './startupIdentityApi';

const mockProcedure = jest.fn();
const mockStored = jest.fn();
jest.mock('@/runtime/backend/supabaseClient', () => ({
  getSupabase: () => ({
    auth: { getSession: async () => ({ data: { session: mockStored() }, error: null }) },
    rpc: () => ({ abortSignal: () => mockProcedure() }),
  }),
}));

const user = testSession('user');
const load = () => loadStartupIdentity(user, new AbortController().signal);

beforeAll(() => mobileNetworkRuntime.advanceAuthSession(user));

test.each([
  [{ data: [] }, 'not_found'],
  [{ error: { code: '42501' } }, 'error'],
  [{ data: [{ status: 'active', role: 'coach' }] }, 'ready'],
])('uses the response of the procedure: %j', async (response, kind) => {
  const request = jest.spyOn(globalThis, 'fetch');
  mockProcedure.mockResolvedValue(response);
  expect(await load()).toMatchObject({ kind });
  expect(request).not.toHaveBeenCalled();
});

test.each([
  [200, { ok: true, data: { status: 'active', role: 'coach' } }, { kind: 'ready', role: 'coach' }],
  [200, { ok: true, data: { status: 'deleted', role: 'coach' } }, { kind: 'inactive' }],
  [200, { ok: false }, { kind: 'error' }],
  [404, {}, { kind: 'not_found' }],
  [503, {}, { kind: 'error' }],
])('asks the web API when the procedure is missing: %i %j', async (status, body, result) => {
  jest.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json(body, { status }));
  mockProcedure.mockResolvedValue({ error: { code: ' PGRST202 ' } });
  expect(await load()).toEqual(result);
});

test.each([
  ['the stored session', user, {}, 1],
  ['another session', { ...user, access_token: 'other' }, {}, 2],
  ['a failed request', user, { error: { code: '57014' } }, 2],
])('an early request for %s is followed by more if needed', async (_case, stored, first, calls) => {
  const coach = { data: [{ status: 'active', role: 'coach' }] };
  mockStored.mockReturnValue(stored);
  mockProcedure
    .mockReset()
    .mockResolvedValue(coach)
    .mockResolvedValueOnce({ ...coach, ...first });
  askForIdentityEarly();
  expect(await load()).toEqual({ kind: 'ready', role: 'coach' });
  expect(mockProcedure).toHaveBeenCalledTimes(calls);
  await load();
  expect(mockProcedure).toHaveBeenCalledTimes(calls + 1);
});

test.each(['early', 'next'])(
  'a later attempt takes the %s response, whichever comes',
  async (one) => {
    const respond: Record<string, (response: object) => void> = {};
    const pending = (name: string) => () => new Promise((resolve) => (respond[name] = resolve));
    mockStored.mockReturnValue(user);
    mockProcedure
      .mockReset()
      .mockImplementationOnce(pending('early'))
      .mockImplementationOnce(pending('next'));
    askForIdentityEarly();
    void load();
    const second = load();
    await new Promise(setImmediate);
    respond[one]?.({ data: [{ status: 'active', role: 'coach' }] });
    expect(await second).toEqual({ kind: 'ready', role: 'coach' });
  },
);
