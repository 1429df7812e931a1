import { act, screen } from '@testing-library/react-native';

import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import type { NetworkHealth } from '@/runtime/network/networkHealth';
import { renderWithProviders } from '@/testing/renderWithProviders';

import { NetworkStatusBanner } from './NetworkStatusBanner';

const OFFLINE = /You are offline/;
const DEGRADED = /taking longer/;
const RECOVERED = /Connection restored/;

let report: (online: boolean | null, affectedScopes?: number) => void;

function visibleNotice(): RegExp | null {
  return [OFFLINE, DEGRADED, RECOVERED].find((text) => screen.queryByText(text)) ?? null;
}

const advance = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

beforeEach(() => {
  jest.useFakeTimers();
  let notify: (health: NetworkHealth) => void = () => undefined;
  jest.spyOn(mobileNetworkRuntime, 'subscribeHealth').mockImplementation((subscriber) => {
    notify = subscriber;
    subscriber({ online: null, degraded: false, affectedScopes: 0 });
    return () => undefined;
  });
  report = (online, affectedScopes = 0) =>
    act(() => notify({ online, degraded: affectedScopes > 0, affectedScopes }));
  renderWithProviders(<NetworkStatusBanner />);
});

afterEach(() => jest.useRealTimers());

test('shows that the connection is lost, and then briefly that it is back', () => {
  expect(visibleNotice()).toBeNull();
  report(false);
  expect(visibleNotice()).toBe(OFFLINE);
  report(null);
  expect(visibleNotice()).toBeNull();
  report(true, 1);
  expect(visibleNotice()).toBe(RECOVERED);
  advance(3_000);
  expect(visibleNotice()).toBeNull();

  report(false);
  report(true);
  expect(visibleNotice()).toBe(RECOVERED);
  report(true);
  expect(visibleNotice()).toBeNull();
});

test('shows server failures only after a while, and only if several API areas are affected', () => {
  report(true, 1);
  advance(10_000);
  expect(visibleNotice()).toBeNull();

  report(true, 2);
  advance(3_999);
  report(true, 1);
  advance(4_000);
  expect(visibleNotice()).toBeNull();

  report(true, 2);
  advance(2_000);
  report(true, 3);
  advance(2_000);
  expect(visibleNotice()).toBe(DEGRADED);
  report(false, 3);
  report(true, 3);
  expect(visibleNotice()).toBe(DEGRADED);
  report(true, 1);
  expect(visibleNotice()).toBe(RECOVERED);
});
