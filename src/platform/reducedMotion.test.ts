import { act, renderHook } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';

import { useReducedMotion } from './reducedMotion';

test('a change that is reported while the setting is read is newer than what was read', async () => {
  let answer: (reduced: boolean) => void = () => undefined;
  const info = jest.mocked(AccessibilityInfo);
  jest
    .spyOn(info, 'isReduceMotionEnabled')
    .mockReturnValue(new Promise((resolve) => (answer = resolve)));
  const listen = jest.spyOn(info, 'addEventListener');

  const first = renderHook(useReducedMotion);
  const second = renderHook(useReducedMotion);
  expect(listen).toHaveBeenCalledTimes(1);
  const [[, tell]] = listen.mock.calls as unknown as [[string, (reduced: boolean) => void]];
  await act(async () => {
    tell(true);
    answer(false);
  });
  expect([first.result.current, second.result.current]).toEqual([true, true]);
});
