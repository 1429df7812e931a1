import { act, renderHook } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';

import { useReducedMotion } from './reducedMotion';

test('a change that is reported while the setting is read takes precedence over the result', async () => {
  let resolveSetting: (reduced: boolean) => void = () => undefined;
  const info = jest.mocked(AccessibilityInfo);
  jest
    .spyOn(info, 'isReduceMotionEnabled')
    .mockReturnValue(new Promise((resolve) => (resolveSetting = resolve)));
  const listen = jest.spyOn(info, 'addEventListener');

  const first = renderHook(useReducedMotion);
  const second = renderHook(useReducedMotion);
  expect(listen).toHaveBeenCalledTimes(1);
  const [[, reportChange]] = listen.mock.calls as unknown as [[string, (reduced: boolean) => void]];
  await act(async () => {
    reportChange(true);
    resolveSetting(false);
  });
  expect([first.result.current, second.result.current]).toEqual([true, true]);
});
