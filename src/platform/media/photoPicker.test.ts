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

test('returns no more photos than requested, and only when the app is in the foreground again', async () => {
  let reportState: (state: AppStateStatus) => void = () => undefined;
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    reportState = listener;
    return { remove: jest.fn() };
  });
  AppState.currentState = 'background';
  launch.mockResolvedValue(picked('a', 'b', 'c'));
  const onPicked = jest.fn();

  const picking = photoPicker.pick({ quality: 0.5, limit: 2 }).then(onPicked);
  await new Promise(setImmediate);
  expect(onPicked).not.toHaveBeenCalled();

  reportState('active');
  await picking;
  expect(onPicked.mock.calls[0][0]).toMatchObject([{ uri: 'a' }, { uri: 'b' }]);
});

test('a picker that ends without opening is no cancellation, and stays shut after a second time', async () => {
  launch.mockResolvedValue({ canceled: true, assets: null });
  const pick = () => photoPicker.pick({ quality: 0.5 });
  await expect(pick()).rejects.toMatchObject({ isLasting: false });
  await expect(pick()).rejects.toMatchObject({ isLasting: true });
});
