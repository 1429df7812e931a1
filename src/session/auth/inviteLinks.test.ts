import { Linking } from 'react-native';

import { keyValueStore } from '@/platform/keyValueStore';
import { getSupabase } from '@/runtime/backend/supabaseClient';

import {
  claimRememberedInvite,
  parseInviteRef,
  rememberInviteRef,
  subscribeInviteLinks,
} from './inviteLinks';

jest.mock('@/runtime/backend/supabaseClient', () => ({
  getSupabase: jest.fn(),
}));

const stored = () => keyValueStore.getItem('a12.pending-invite-ref');
const turn = () => new Promise((resolve) => setTimeout(resolve));
afterEach(() => keyValueStore.removeItem('a12.pending-invite-ref'));

test.each([
  ['https://tarnova.example/en/register?REF=abc123', 'ABC123'],
  ['tarnova://search?q=a&ref=%20snow42%20#top', 'SNOW42'],
  ['https://tarnova.example/?ref=abc12', null],
  ['https://tarnova.example/?ref=abcdefghijklmnopq', null],
  ['https://tarnova.example/?ref=abc-123', null],
  ['https://tarnova.example/?ref=%E0%A4%A', null],
  ['https://tarnova.example/?href=abc123', null],
  ['https://tarnova.example/ref=abc123', null],
])('reads the link %s as the code %p', (url, code) => {
  expect(parseInviteRef(url)).toBe(code);
});

test('remembers the code of the launch link and of every later one', async () => {
  let open = (_event: { url: string }) => {};
  const remove = jest.fn();
  jest.spyOn(Linking, 'getInitialURL').mockResolvedValue('tarnova://?ref=first1');
  jest.spyOn(Linking, 'addEventListener').mockImplementation((_type, listener) => {
    open = listener;
    return { remove } as unknown as ReturnType<typeof Linking.addEventListener>;
  });
  const subscription = subscribeInviteLinks();
  await turn();
  expect(await stored()).toBe('FIRST1');
  open({ url: 'https://elsewhere.example/?ref=second' });
  open({ url: 'tarnova://search' });
  await turn();
  expect(await stored()).toBe('SECOND');
  subscription.remove();
  expect(remove).toHaveBeenCalled();
});

test('keeps a refused code for the next sign-in', async () => {
  const rpc = jest.fn().mockResolvedValueOnce({ error: {} }).mockResolvedValue({ error: null });
  jest.mocked(getSupabase).mockReturnValue({ rpc } as unknown as ReturnType<typeof getSupabase>);
  await claimRememberedInvite();
  expect(rpc).not.toHaveBeenCalled();

  await rememberInviteRef('tarnova://?ref=abc123');
  await claimRememberedInvite();
  expect(await stored()).toBe('ABC123');
  await claimRememberedInvite();
  expect(await stored()).toBeNull();
  expect(rpc).toHaveBeenLastCalledWith('claim_invite_attribution', { p_code: 'ABC123' });
});
