/*
 * Checks that a slide recovers from a failed picture without being mounted again.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { Image } from 'expo-image';

import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { renderWithProviders } from '@/testing/renderWithProviders';

import { MediaSlide } from './MediaSlide';

test('a picture that could not be loaded appears when the connection returns', async () => {
  const sourceUrl = 'https://tarnova.example/slope.png';
  const media = { id: 'a', sourceUrl, sourceType: 'upload', kind: 'image' } as const;
  renderWithProviders(<MediaSlide hint={undefined} media={media} onPress={jest.fn()} />);
  // Calls the handler directly, as no real loading happens here; `void` drops its result, so that
  // `act` gets a synchronous callback.
  act(() => void screen.UNSAFE_getByType(Image).props.onError({ error: 'offline' }));
  expect(screen.UNSAFE_queryByType(Image)).toBeNull();

  // Going offline first makes the next call a real change of connection.
  mobileNetworkRuntime.setOnline(false);
  mobileNetworkRuntime.setOnline(true);
  await waitFor(() => screen.UNSAFE_getByType(Image), { timeout: 1000 });
});
