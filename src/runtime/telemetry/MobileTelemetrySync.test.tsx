/*
 * Drives the component through the real network runtime and a fake clock, while the telemetry
 * functions are mocked so that uploads and reports show up as calls. The runtime is shared by
 * these tests and is not reset between them, so a test that depends on the connection sets it
 * first.
 */
import { render } from '@testing-library/react-native';

import { mobileNetworkRuntime } from '../network/mobileNetworkRuntime';
import { captureMobileError, flushMobileTelemetry } from './errorTelemetry';
import { MobileTelemetrySync } from './MobileTelemetrySync';

jest.mock('./errorTelemetry');

const flush = jest.mocked(flushMobileTelemetry);
const capture = jest.mocked(captureMobileError);

function returnToForeground() {
  // The listener ignores a move to the background, so one round trip causes at most one upload.
  mobileNetworkRuntime.setForeground(false);
  mobileNetworkRuntime.setForeground(true);
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
});

test('does nothing while signed out', () => {
  render(<MobileTelemetrySync accessToken={undefined} />);
  mobileNetworkRuntime.setOnline(false);
  returnToForeground();
  jest.advanceTimersByTime(10_000);
  expect(flush).not.toHaveBeenCalled();
  expect(capture).not.toHaveBeenCalled();
});

test('uploads 1.5 s after each new token, then whenever the app or the connection returns', () => {
  mobileNetworkRuntime.setOnline(true);
  const { rerender, unmount } = render(<MobileTelemetrySync accessToken="one" />);
  returnToForeground();
  jest.advanceTimersByTime(1_499);
  expect(flush).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  expect(flush.mock.calls).toEqual([['one']]);

  rerender(<MobileTelemetrySync accessToken="two" />);
  returnToForeground();
  // The new token started a new sync, whose own delay has not passed, so this return to the
  // foreground is ignored.
  expect(flush).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(1_500);
  returnToForeground();
  mobileNetworkRuntime.setOnline(false);
  // One upload for the first token, one from the second timer and one from the foreground; going
  // offline adds none.
  expect(flush).toHaveBeenCalledTimes(3);
  mobileNetworkRuntime.setOnline(true);
  expect(flush.mock.calls.slice(1)).toEqual([['two'], ['two'], ['two']]);

  unmount();
  returnToForeground();
  expect(flush).toHaveBeenCalledTimes(4);
});

test('reports at once that the device is offline', () => {
  mobileNetworkRuntime.setOnline(false);
  render(<MobileTelemetrySync accessToken="token" />);
  expect(capture.mock.calls).toEqual([['NETWORK_OFFLINE']]);
});
