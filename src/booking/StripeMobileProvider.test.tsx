import { handleURLCallback } from '@stripe/stripe-react-native/lib/module/functions';
import { act, render } from '@testing-library/react-native';

import { initialUrl, subscribeUrls } from '@/platform/links';

import { StripeMobileProvider } from './StripeMobileProvider';

jest.mock('@/platform/links');

test('forwards the initial link and every later one to the SDK while mounted', async () => {
  const unsubscribe = jest.fn();
  jest.mocked(initialUrl).mockResolvedValue('tarnova://first');
  jest.mocked(subscribeUrls).mockReturnValue(unsubscribe);
  const { unmount } = render(<StripeMobileProvider>{null}</StripeMobileProvider>);
  await act(async () => undefined);

  const [emitUrl] = jest.mocked(subscribeUrls).mock.lastCall ?? [];
  for (const link of ['', 'tarnova://first']) emitUrl?.(link);
  expect(jest.mocked(handleURLCallback).mock.calls).toEqual(Array(2).fill(['tarnova://first']));
  unmount();
  expect(unsubscribe).toHaveBeenCalled();
});
