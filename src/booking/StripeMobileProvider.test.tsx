import { handleURLCallback } from '@stripe/stripe-react-native';
import { act, render } from '@testing-library/react-native';

import { initialUrl, subscribeUrls } from '@/platform/links';

import { StripeMobileProvider } from './StripeMobileProvider';

jest.mock('@/platform/links');

test('the SDK is handed the opening link and each later one, while it is mounted', async () => {
  const unsubscribe = jest.fn();
  jest.mocked(initialUrl).mockResolvedValue('tarnova://first');
  jest.mocked(subscribeUrls).mockReturnValue(unsubscribe);
  const { unmount } = render(<StripeMobileProvider>{null}</StripeMobileProvider>);
  await act(async () => undefined);

  const [tell] = jest.mocked(subscribeUrls).mock.lastCall ?? [];
  for (const link of ['', 'tarnova://first']) tell?.(link);
  expect(jest.mocked(handleURLCallback).mock.calls).toEqual(Array(2).fill(['tarnova://first']));
  unmount();
  expect(unsubscribe).toHaveBeenCalled();
});
