import { act, renderHook, waitFor } from '@testing-library/react-native';

import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { fakeBackend } from '@/testing/fakeBackend';

import { usePhoneAuthEnabled } from './usePhoneAuthEnabled';

async function leaveAndReturn() {
  mobileNetworkRuntime.setForeground(false);
  mobileNetworkRuntime.setForeground(true);
  await act(async () => undefined);
}

test('asks again after a failure, until the server has responded', async () => {
  const calls = fakeBackend({
    '/api/public/auth-capabilities': jest
      .fn()
      .mockRejectedValueOnce({ error: 'unavailable' })
      .mockResolvedValue({ phoneAuthEnabled: true }),
  });
  const { result } = renderHook(usePhoneAuthEnabled);
  await waitFor(() => expect(calls).toHaveLength(1));
  expect(result.current).toBe(false);

  await leaveAndReturn();
  await waitFor(() => expect(result.current).toBe(true));

  await leaveAndReturn();
  expect(calls).toHaveLength(2);
});
