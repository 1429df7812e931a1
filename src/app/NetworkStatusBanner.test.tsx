import { act, screen } from '@testing-library/react-native';

import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import type { NetworkHealth } from '@/runtime/network/networkHealth';
import { renderWithProviders } from '@/testing/renderWithProviders';

import { NetworkStatusBanner } from './NetworkStatusBanner';

const OFFLINE = /You are offline/;
const DEGRADED = /taking longer/;
const RECOVERED = /Connection restored/;

let report: (online: boolean | null, affectedScopes?: number) => void;

function shown(): RegExp | null {
  return [OFFLINE, DEGRADED, RECOVERED].find((text) => screen.queryByText(text)) ?? null;
}

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

beforeEach(() => {
  jest.useFakeTimers();
  let tell: (health: NetworkHealth) => void = () => undefined;
  jest.spyOn(mobileNetworkRuntime, 'subscribeHealth').mockImplementation((subscriber) => {
    tell = subscriber;
    subscriber({ online: null, degraded: false, affectedScopes: 0 });
    return () => undefined;
  });
  report = (online, affectedScopes = 0) =>
    act(() => tell({ online, degraded: affectedScopes > 0, affectedScopes }));
  renderWithProviders(<NetworkStatusBanner />);
});

afterEach(() => jest.useRealTimers());

test('tells that the connection is gone, then for a moment that it is back', () => {
  expect(shown()).toBeNull();
  report(false);
  expect(shown()).toBe(OFFLINE);
  report(null);
  expect(shown()).toBeNull();
  report(true, 1);
  expect(shown()).toBe(RECOVERED);
  pass(3_000);
  expect(shown()).toBeNull();

  report(false);
  report(true);
  expect(shown()).toBe(RECOVERED);
  report(true);
  expect(shown()).toBeNull();
});

test('tells of a troubled server only after a while, and only of several areas', () => {
  report(true, 1);
  pass(10_000);
  expect(shown()).toBeNull();

  report(true, 2);
  pass(3_999);
  report(true, 1);
  pass(4_000);
  expect(shown()).toBeNull();

  report(true, 2);
  pass(2_000);
  report(true, 3);
  pass(2_000);
  expect(shown()).toBe(DEGRADED);
  report(false, 3);
  report(true, 3);
  expect(shown()).toBe(DEGRADED);
  report(true, 1);
  expect(shown()).toBe(RECOVERED);
});
