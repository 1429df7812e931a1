import { act, renderHook } from '@testing-library/react-native';
import { Platform } from 'react-native';

import { usePageGuard } from './usePageGuard';

/** A scroll event of a list of 1,000 in a window of 500. */
const at = (y: number) =>
  ({
    nativeEvent: {
      contentOffset: { x: 0, y },
      contentSize: { width: 390, height: 1000 },
      layoutMeasurement: { width: 390, height: 500 },
    },
  }) as never;

/** A guard whose pages are answered by hand. */
function renderGuard() {
  const answers: ((loaded: boolean) => void)[] = [];
  const load = jest.fn(() => new Promise<boolean>((resolve) => answers.push(resolve)));
  const { result } = renderHook(() => usePageGuard(load));
  const { listProps, retry, reset } = result.current;
  return {
    load,
    retry,
    reset,
    reachEnd: () => listProps.onEndReached?.({ distanceFromEnd: 0 }),
    drag: (y: number) => listProps.onScrollBeginDrag?.(at(y)),
    scroll: (y: number) => listProps.onScroll?.(at(y)),
    answer: (loaded: boolean) => act(async () => answers.shift()?.(loaded)),
  };
}

test('asks for one page at a time, and goes on after each that arrived', async () => {
  const { load, answer, ...guard } = renderGuard();
  guard.reachEnd();
  guard.reachEnd();
  guard.retry();
  expect(load).toHaveBeenCalledTimes(1);
  await answer(true);
  guard.reachEnd();
  expect(load).toHaveBeenCalledTimes(2);
});

test('after a failure waits for the user to scroll at the end, or for a retry', async () => {
  const { load, answer, ...guard } = renderGuard();
  guard.reachEnd();
  await answer(false);
  guard.reachEnd();
  expect(load).toHaveBeenCalledTimes(1);

  guard.drag(500);
  expect(load).toHaveBeenCalledTimes(2);
  await answer(false);

  // Away from the end a drag asks for nothing, but the end asks again once it is reached.
  guard.drag(0);
  expect(load).toHaveBeenCalledTimes(2);
  guard.reachEnd();
  expect(load).toHaveBeenCalledTimes(3);
  await answer(false);

  guard.retry();
  expect(load).toHaveBeenCalledTimes(4);
});

test('a new list is not held up by what the old one left', async () => {
  const { load, answer, ...guard } = renderGuard();
  guard.reachEnd();
  guard.reset();
  guard.reachEnd();
  expect(load).toHaveBeenCalledTimes(2);

  // The old list's failure comes late and says nothing about the new one.
  await answer(false);
  await answer(true);
  guard.reachEnd();
  expect(load).toHaveBeenCalledTimes(3);
});

test('in a browser a scroll counts only when it follows a rest', async () => {
  jest.useFakeTimers();
  const platform = jest.replaceProperty(Platform, 'OS', 'web');
  const { load, answer, ...guard } = renderGuard();
  guard.reachEnd();
  await answer(false);

  // The end of the fling that led here, and the jump as the spinner goes away.
  for (const y of [480, 490, 500]) {
    jest.advanceTimersByTime(100);
    guard.scroll(y);
  }
  guard.reachEnd();
  expect(load).toHaveBeenCalledTimes(1);

  jest.advanceTimersByTime(250);
  guard.scroll(100);
  expect(load).toHaveBeenCalledTimes(1);
  guard.scroll(300);
  expect(load).toHaveBeenCalledTimes(2);

  platform.restore();
  jest.useRealTimers();
});
