import { act, screen } from '@testing-library/react-native';

import { renderWithProviders } from '@/testing/renderWithProviders';
import { AppText } from '@/ui/content/AppText';

import { StartupCurtain } from './StartupCurtain';
import { StartupHandoff } from './StartupHandoff';
import { StartupScreen } from './StartupScreen';

test.each([
  ['version', 'coach', 'Almost there…'],
  ['locale', null, 'Loading your language…'],
  ['role', 'coach', 'Preparing your coach workspace…'],
  ['role', 'student_parent', 'Checking your account securely…'],
  ['navigation', 'coach', 'Restoring your last safe page…'],
] as const)('announces the step to screen readers: %s for %s', (phase, previewRole, step) => {
  renderWithProviders(
    <StartupCurtain>
      <StartupScreen phase={phase} previewRole={previewRole} />
    </StartupCurtain>,
  );
  screen.getByRole('progressbar', { name: 'App startup progress', value: { text: step } });
  screen.getByRole('heading', { name: 'Tarnova. Find your ski coach.' });
});

test('the curtain over the first page does not return', async () => {
  jest.useFakeTimers();
  renderWithProviders(
    <StartupCurtain>
      <StartupHandoff>
        <AppText>Search</AppText>
      </StartupHandoff>
    </StartupCurtain>,
  );
  const curtain = () => screen.queryByText('Almost there…', { includeHiddenElements: true });
  expect(curtain()).not.toBeNull();
  screen.getByText('Search');
  await act(() => jest.advanceTimersByTimeAsync(400));
  expect(curtain()).toBeNull();
  jest.useRealTimers();
});
