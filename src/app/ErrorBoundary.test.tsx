import { fireEvent, screen } from '@testing-library/react-native';
import { Suspense } from 'react';

import { captureMobileError } from '@/runtime/telemetry/errorTelemetry';
import { renderWithProviders } from '@/testing/renderWithProviders';
import { AppText } from '@/ui/content/AppText';

import { MobileErrorBoundary } from './ErrorBoundary';
import { createReloadableLazy } from './navigation/reloadableLazy';

jest.mock('@/runtime/telemetry/errorTelemetry');

const ThePage = () => <AppText>The page</AppText>;

test('"Try again" also reloads the code of a screen', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const load = jest
    .fn(async () => ThePage)
    .mockRejectedValueOnce(new Error('The code could not be loaded'));
  const Page = createReloadableLazy(load);
  const app = (
    <MobileErrorBoundary>
      <Suspense>
        <Page />
      </Suspense>
    </MobileErrorBoundary>
  );
  const { rerender } = renderWithProviders(app);

  expect(await screen.findByRole('heading', { name: 'Something went wrong' })).toBeOnTheScreen();
  rerender(app);
  expect(load).toHaveBeenCalledTimes(1);
  expect(captureMobileError).toHaveBeenCalledWith('REACT_BOUNDARY', expect.any(Error));

  fireEvent.press(screen.getByRole('button', { name: 'Try again' }));
  expect(await screen.findByText('The page')).toBeOnTheScreen();
  rerender(app);
  expect(load).toHaveBeenCalledTimes(2);
});
