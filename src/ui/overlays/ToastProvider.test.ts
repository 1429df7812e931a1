import { act, screen } from '@testing-library/react-native';

import { useReducedMotion } from '@/platform/reducedMotion';
import { renderHookWithProviders } from '@/testing/renderWithProviders';

import { type ToastApi, useToast } from './ToastProvider';

jest.mock('@/platform/reducedMotion');
// The phone's animation driver does not run in a unit test.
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
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

/** How much of a toast is seen; nothing once it is gone. */
const seen = (message: string) => screen.queryByLabelText(message)?.props.style.opacity;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a toast fades in, stays, fades out and is gone after three seconds', () => {
  renderToasts();
  show('Saved');
  expect(seen('Saved')).toBe(0);
  pass(100);
  expect(seen('Saved')).toBe(0.5);
  pass(2699);
  expect(seen('Saved')).toBe(1);
  pass(101);
  expect(seen('Saved')).toBe(0.5);
  pass(100);
  expect(seen('Saved')).toBeUndefined();
});

test('a newer toast takes the place of the old one and stays its own time', () => {
  renderToasts();
  show('First');
  pass(2000);
  show('Second');
  expect(seen('First')).toBeUndefined();
  pass(2799);
  expect(seen('Second')).toBe(1);

  // One that comes while the last one fades out goes on from where that one stood.
  pass(101);
  show('Third');
  expect(seen('Third')).toBe(0.5);
  pass(300);
  expect(seen('Third')).toBe(1);
});

test('with reduced motion it appears and goes at once', () => {
  renderToasts({ reducedMotion: true });
  show('Saved');
  expect(seen('Saved')).toBe(1);
  pass(2799);
  expect(seen('Saved')).toBe(1);
  pass(1);
  expect(seen('Saved')).toBeUndefined();
});

test('a change to reduced motion ends a fade at its goal', () => {
  renderToasts();
  show('Saved');
  pass(100);
  setReducedMotion(true);
  expect(seen('Saved')).toBe(1);

  setReducedMotion(false);
  pass(2800);
  expect(seen('Saved')).toBe(0.5);
  setReducedMotion(true);
  expect(seen('Saved')).toBeUndefined();
});

test('an error is announced as an alert, everything else politely, a repetition anew', () => {
  renderToasts();
  show('No connection', 'error');
  expect(screen.getByRole('alert').props['aria-live']).toBe('assertive');

  show('Copied', 'success');
  const first = screen.getByLabelText('Copied');
  expect(first.props['aria-live']).toBe('polite');
  show('Copied', 'success');
  expect(screen.getByLabelText('Copied')).not.toBe(first);
});
