import * as library from 'expo-image-picker';
import { AppState, type AppStateStatus } from 'react-native';

import { photoPicker } from './photoPicker';

jest.mock('expo-image-picker');
jest.mock('./plainPhoto', () => ({ plainPhoto: async (asset: object) => asset }));
const launch = jest.mocked(library.launchImageLibraryAsync);
const picked = (...uris: string[]) => ({
  canceled: false as const,
  assets: uris.map((uri) => ({ uri, width: 4, height: 3, fileName: null })),
});

beforeEach(() => {
  AppState.currentState = 'active';
});

test('gives no more photos than were asked for, and only once the app is in front again', async () => {
  let tell: (state: AppStateStatus) => void = () => undefined;
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    tell = listener;
    return { remove: jest.fn() };
  });
  AppState.currentState = 'background';
  launch.mockResolvedValue(picked('a', 'b', 'c'));
  const given = jest.fn();

  const picking = photoPicker.pick({ quality: 0.5, limit: 2 }).then(given);
  await new Promise(setImmediate);
  expect(given).not.toHaveBeenCalled();

  tell('active');
  await picking;
  expect(given.mock.calls[0][0]).toMatchObject([{ uri: 'a' }, { uri: 'b' }]);
});

test('hands a photo whose window was destroyed to what it was picked for, once', async () => {
  launch.mockReturnValue(new Promise(() => undefined));
  jest.mocked(library.getPendingResultAsync).mockResolvedValue(picked('a'));
  void photoPicker.pick({ quality: 0.5, purpose: 'avatar' });

  expect(await photoPicker.takeInterrupted('gallery')).toEqual([]);
  expect(await photoPicker.takeInterrupted('avatar')).toMatchObject([{ uri: 'a' }]);
  expect(await photoPicker.takeInterrupted('avatar')).toEqual([]);
});
