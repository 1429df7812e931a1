import { act, renderHook } from '@testing-library/react-native';
import { Platform } from 'react-native';

import { usePageGuard } from './usePageGuard';

/** A scroll event of a list that is 1,000 high, in a window of 500. */
const at = (y: number) =>
  ({
    nativeEvent: {
      contentOffset: { x: 0, y },
      contentSize: { width: 390, height: 1000 },
      layoutMeasurement: { width: 390, height: 500 },
    },
  }) as never;

/** A guard whose loads are settled by hand. */
function renderGuard() {
  const pending: ((loaded: boolean) => void)[] = [];
  const load = jest.fn(() => new Promise<boolean>((resolve) => pending.push(resolve)));
  const { result } = renderHook(() => usePageGuard(load));
  const { listProps, retry, reset } = result.current;
  return {
    load,
    retry,
    reset,
    reachEnd: () => listProps.onEndReached?.({ distanceFromEnd: 0 }),
    drag: (y: number) => listProps.onScrollBeginDrag?.(at(y)),
    scroll: (y: number) => listProps.onScroll?.(at(y)),
    settle: (loaded: boolean) => act(async () => pending.shift()?.(loaded)),
  };
}

test('loads one page at a time, and the next one after each success', async () => {
  const { load, settle, ...guard } = renderGuard();
  guard.reachEnd();
  guard.reachEnd();
  guard.retry();
  expect(load).toHaveBeenCalledTimes(1);
  await settle(true);
  guard.reachEnd();
  expect(load).toHaveBeenCalledTimes(2);
});

test('after a failure, waits until the user scrolls at the end or retries', async () => {
  const { load, settle, ...guard } = renderGuard();
  guard.reachEnd();
  await settle(false);
  guard.reachEnd();
  expect(load).toHaveBeenCalledTimes(1);

  guard.drag(500);
  expect(load).toHaveBeenCalledTimes(2);
  await settle(false);

  // Dragging away from the end loads nothing, but reaching the end loads again.
  guard.drag(0);
  expect(load).toHaveBeenCalledTimes(2);
  guard.reachEnd();
  expect(load).toHaveBeenCalledTimes(3);
  await settle(false);

  guard.retry();
  expect(load).toHaveBeenCalledTimes(4);
});

test("a new list is not blocked by the old one's request or failure", async () => {
  const { load, settle, ...guard } = renderGuard();
  guard.reachEnd();
  guard.reset();
  guard.reachEnd();
  expect(load).toHaveBeenCalledTimes(2);

  // The old list's late failure does not affect the new one.
  await settle(false);
  await settle(true);
  guard.reachEnd();
  expect(load).toHaveBeenCalledTimes(3);
});

test('in a browser a scroll counts only after a pause', async () => {
  jest.useFakeTimers();
  const platform = jest.replaceProperty(Platform, 'OS', 'web');
  const { load, settle, ...guard } = renderGuard();
  guard.reachEnd();
  await settle(false);

  // The rest of the fling, and the jump when the spinner disappears.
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
