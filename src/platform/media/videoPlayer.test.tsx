import { act, render } from '@testing-library/react-native';

import { VideoPlayer } from './videoPlayer';

type Status = { status: string; error?: { message: string } };

const mockPlayer = {
  loop: true,
  replaceAsync: jest.fn(async (_source: object) => undefined),
  play: jest.fn(),
  report: (_status: Status) => {},
  addListener(_event: string, listener: (status: Status) => void) {
    this.report = listener;
    return { remove: () => undefined };
  },
};
jest.mock('expo-video', () => ({
  useVideoPlayer: (_source: null, setUp: (player: object) => void) => {
    setUp(mockPlayer);
    return mockPlayer;
  },
  VideoView: () => null,
}));

test('plays the next source when one fails', async () => {
  const sources = [{ uri: 'https://a.example/1' }, { uri: 'https://b.example/2' }];
  render(<VideoPlayer sources={sources} />);
  await act(async () => undefined);
  expect(mockPlayer.play).toHaveBeenCalledTimes(1);

  const fail = () =>
    act(async () => mockPlayer.report({ status: 'error', error: { message: 'gone' } }));
  await act(async () => mockPlayer.report({ status: 'loading' }));
  await fail();
  await fail();
  expect(mockPlayer.replaceAsync.mock.calls).toEqual(sources.map((source) => [source]));
  expect(mockPlayer.play).toHaveBeenCalledTimes(2);
});
