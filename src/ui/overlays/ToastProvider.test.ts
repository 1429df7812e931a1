import { act, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';

import { useReducedMotion } from '@/platform/reducedMotion';
import { renderHookWithProviders } from '@/testing/renderWithProviders';

import { type ToastApi, useToast } from './ToastProvider';

jest.mock('@/platform/reducedMotion');
// The native animation driver does not run in unit tests.
jest.mock('../motion/nativeDriver', () => ({ NATIVE_DRIVER: false }));

let toast: ToastApi;
let setReducedMotion: (reduced: boolean) => void;

function renderToasts({ reducedMotion = false } = {}) {
  jest.mocked(useReducedMotion).mockReturnValue(reducedMotion);
  const { result, rerender } = renderHookWithProviders(useToast);
  toast = result.current;
  setReducedMotion = (reduced) => {
    jest.mocked(useReducedMotion).mockReturnValue(reduced);
    rerender({});
  };
}

const show = (...args: Parameters<ToastApi['show']>) => act(() => toast.show(...args));
const advance = (ms: number) => act(() => jest.advanceTimersByTime(ms));

/** The opacity of a toast; undefined when it is gone. */
const opacityOf = (message: string) => screen.queryByLabelText(message)?.props.style.opacity;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a toast fades in, stays, fades out and is gone after three seconds', () => {
  renderToasts();
  show('Saved');
  expect(opacityOf('Saved')).toBe(0);
  advance(100);
  expect(opacityOf('Saved')).toBe(0.5);
  advance(2699);
  expect(opacityOf('Saved')).toBe(1);
  advance(101);
  expect(opacityOf('Saved')).toBe(0.5);
  advance(100);
  expect(opacityOf('Saved')).toBeUndefined();
});

test('a newer toast replaces the old one and is shown for its full time', () => {
  renderToasts();
  show('First');
  advance(2000);
  show('Second');
  expect(opacityOf('First')).toBeUndefined();
  advance(2799);
  expect(opacityOf('Second')).toBe(1);

  // A toast that arrives while the last one fades out continues from its opacity.
  advance(101);
  show('Third');
  expect(opacityOf('Third')).toBe(0.5);
  advance(300);
  expect(opacityOf('Third')).toBe(1);
});

test.each([
  ['Your request could not be sent. Please check your connection, then try again.', 5020],
  ['请求未能发送，请检查网络连接后重试。如仍有问题，请联系客服。', 5800],
])('a long toast stays long enough to be read: %s', (message, shownFor) => {
  renderToasts({ reducedMotion: true });
  show(message);
  advance(shownFor - 1);
  expect(opacityOf(message)).toBe(1);
  advance(1);
  expect(opacityOf(message)).toBeUndefined();
});

test('a toast with a button says both, and stays as long as the phone’s settings ask for', async () => {
  jest.spyOn(AccessibilityInfo, 'getRecommendedTimeoutMillis').mockResolvedValue(30_000);
  renderToasts({ reducedMotion: true });
  show('Archived', 'info', { label: 'Undo', onPress: () => undefined });
  await act(async () => undefined);
  advance(29_999);
  expect(screen.getByRole('button', { name: 'Undo' })).toBeVisible();
  expect(screen.queryByLabelText('Archived')).toBeNull();
  advance(1);
  expect(screen.queryByText('Archived')).toBeNull();
});

test('with reduced motion it appears and disappears without fading', () => {
  renderToasts({ reducedMotion: true });
  show('Saved');
  expect(opacityOf('Saved')).toBe(1);
  advance(2799);
  expect(opacityOf('Saved')).toBe(1);
  advance(1);
  expect(opacityOf('Saved')).toBeUndefined();
});

test('a change to reduced motion completes a running fade at once', () => {
  renderToasts();
  show('Saved');
  advance(100);
  setReducedMotion(true);
  expect(opacityOf('Saved')).toBe(1);

  setReducedMotion(false);
  advance(2800);
  expect(opacityOf('Saved')).toBe(0.5);
  setReducedMotion(true);
  expect(opacityOf('Saved')).toBeUndefined();
});

test('errors are announced as alerts, other toasts politely, and repeated ones again', () => {
  renderToasts();
  show('No connection', 'error');
  expect(screen.getByRole('alert').props['aria-live']).toBe('assertive');

  show('Copied', 'success');
  const first = screen.getByLabelText('Copied');
  expect(first.props['aria-live']).toBe('polite');
  show('Copied', 'success');
  expect(screen.getByLabelText('Copied')).not.toBe(first);
});
