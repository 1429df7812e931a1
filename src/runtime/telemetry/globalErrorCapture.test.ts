/*
 * Installs the global capture with telemetry mocked, then triggers an uncaught error and an
 * unhandled rejection by hand. A single test covers both, because the module remembers that it is
 * installed and would ignore a later install.
 */
import { captureMobileError } from './errorTelemetry';
import { installGlobalMobileErrorCapture } from './globalErrorCapture';

jest.mock('./errorTelemetry');

test('a release build captures uncaught errors once, and passes them on to the previous handler', () => {
  // Throws to show that a failing earlier handler stops neither the capture nor the call below.
  const earlier = jest.fn(() => {
    throw new Error('The earlier handler fails');
  });
  ErrorUtils.setGlobalHandler(earlier);
  const enablePromiseRejectionTracker = jest.fn();
  Object.assign(globalThis, { __DEV__: false, HermesInternal: { enablePromiseRejectionTracker } });

  installGlobalMobileErrorCapture();
  installGlobalMobileErrorCapture();

  const error = new Error('Uncaught');
  ErrorUtils.getGlobalHandler()(error, true);
  expect(earlier.mock.calls).toEqual([[error, true]]);
  const [[tracking]] = enablePromiseRejectionTracker.mock.calls;
  tracking.onUnhandled(0, 'reason');
  expect(jest.mocked(captureMobileError).mock.calls).toEqual([
    ['UNHANDLED_ERROR', error],
    ['UNHANDLED_REJECTION', 'reason'],
  ]);
});
