import { captureMobileError } from './errorTelemetry';
import { installGlobalMobileErrorCapture } from './globalErrorCapture';

jest.mock('./errorTelemetry');

test('captures an uncaught error once and hands it on to the handler before it', () => {
  const earlier = jest.fn(() => {
    throw new Error('The earlier handler fails');
  });
  ErrorUtils.setGlobalHandler(earlier);
  installGlobalMobileErrorCapture();
  installGlobalMobileErrorCapture();

  const error = new Error('Uncaught');
  ErrorUtils.getGlobalHandler()(error, true);
  expect(jest.mocked(captureMobileError).mock.calls).toEqual([['UNHANDLED_ERROR', error]]);
  expect(earlier.mock.calls).toEqual([[error, true]]);
});
