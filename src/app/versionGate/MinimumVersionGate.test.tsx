import { act, fireEvent, screen } from '@testing-library/react-native';
import { useContext, useEffect } from 'react';

import { I18nContext } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { canOpenUrl, openUrl } from '@/platform/openUrl';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import {
  loadMinimumVersionDecision,
  type MinimumVersionDecision,
} from '@/runtime/release/releasePolicy';
import { renderWithProviders } from '@/testing/renderWithProviders';
import { AppText } from '@/ui/content/AppText';

import { MinimumVersionGate } from './MinimumVersionGate';

jest.mock('@/platform/openUrl');
jest.mock('@/runtime/release/releasePolicy');

const STORE = { storeUrl: 'https://store.example/app' };
const DOWNLOAD = { directApkUrl: 'https://tarnova.example/download' };

const mounted = jest.fn();
const unmounted = jest.fn();
let checks: ((decision: MinimumVersionDecision) => void)[];

function Guarded() {
  useEffect(() => {
    mounted();
    return unmounted;
  }, []);
  return <AppText>The app</AppText>;
}

function Gate({ locale }: { locale: Locale }) {
  const i18n = useContext(I18nContext);
  return (
    <I18nContext.Provider value={i18n && { ...i18n, locale }}>
      <MinimumVersionGate>
        <Guarded />
      </MinimumVersionGate>
    </I18nContext.Provider>
  );
}

const settle = () => act(async () => void (await jest.advanceTimersByTimeAsync(1)));

async function completeCheck(load: number, decision: MinimumVersionDecision) {
  await settle();
  checks[load]?.(decision);
  await settle();
}

const press = async (name: string) => {
  fireEvent.press(screen.getByRole('button', { name }));
  await settle();
};

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  checks = [];
  jest
    .mocked(loadMinimumVersionDecision)
    .mockImplementation(() => new Promise((resolve) => checks.push(resolve)));
});

afterEach(() => jest.useRealTimers());

test('keeps the app mounted while a language change repeats the check, and uses only the latest result', async () => {
  const { rerender } = renderWithProviders(<Gate locale="en" />);
  expect(screen.queryByText('The app')).toBeNull();
  await completeCheck(0, { kind: 'allowed' });
  expect(screen.getByText('The app')).toBeOnTheScreen();

  rerender(<Gate locale="zh-CN" />);
  await settle();
  rerender(<Gate locale="zh-TW" />);
  await completeCheck(2, { kind: 'update_recommended', latestVersion: '2.0.0', ...STORE });
  await completeCheck(1, { kind: 'configuration_error' });
  expect(
    screen.getByText('Update to Tarnova 2.0.0 for the latest improvements.'),
  ).toBeOnTheScreen();
  expect(mounted).toHaveBeenCalledTimes(1);
  expect(unmounted).not.toHaveBeenCalled();

  await press('Later');
  rerender(<Gate locale="en" />);
  await completeCheck(3, { kind: 'update_recommended', latestVersion: '2.0.0', ...STORE });
  expect(screen.queryByRole('button', { name: 'Later' })).toBeNull();
});

test('repeats the check by itself when the connection returns', async () => {
  renderWithProviders(<Gate locale="en" />);
  await completeCheck(0, { kind: 'configuration_error' });
  expect(screen.getByText('Version check unavailable')).toBeOnTheScreen();
  mobileNetworkRuntime.setOnline(false);
  mobileNetworkRuntime.setOnline(true);
  await completeCheck(1, { kind: 'allowed' });
  expect(screen.getByText('The app')).toBeOnTheScreen();
});

test('a newer policy that arrives late can still block the running app', async () => {
  const { rerender } = renderWithProviders(<Gate locale="en" />);
  await completeCheck(0, { kind: 'allowed' });
  const arriveFor = async (check: number) => {
    const options = jest.mocked(loadMinimumVersionDecision).mock.calls[check]?.[2];
    const update = { minimumVersion: '2.0.0', latestVersion: '2.0.0', ...STORE };
    act(() => options?.onNewer({ kind: 'update_required', ...update }));
  };
  rerender(<Gate locale="zh-CN" />);
  await completeCheck(1, { kind: 'allowed' });
  await arriveFor(0);
  expect(screen.getByText('The app')).toBeOnTheScreen();
  await arriveFor(1);
  expect(screen.queryByText('The app')).toBeNull();
});

test('blocks the app for a required update, and shows when the store cannot be opened', async () => {
  renderWithProviders(<Gate locale="en" />);
  const update = {
    kind: 'update_required',
    minimumVersion: '2.0.0',
    latestVersion: '2.1.0',
  } as const;
  await completeCheck(0, { ...update, ...STORE, ...DOWNLOAD });
  expect(screen.getByText('Tarnova 2.0.0 or later is required to continue.')).toBeOnTheScreen();
  expect(mounted).not.toHaveBeenCalled();

  jest.mocked(canOpenUrl).mockResolvedValueOnce(false);
  await press('Open app store');
  expect(screen.getByRole('alert')).toHaveTextContent(/could not be opened/);

  let opened: (value: boolean) => void = () => undefined;
  jest.mocked(canOpenUrl).mockReturnValueOnce(new Promise((resolve) => (opened = resolve)));
  await press('Download Android APK');
  expect(screen.queryByRole('alert')).toBeNull();
  expect(screen.getByRole('button', { name: 'Opening app store…' })).toBeDisabled();
  expect(screen.getByRole('button', { name: 'Download Android APK' })).toBeDisabled();
  opened(true);
  await settle();
  expect(openUrl).toHaveBeenCalledWith(DOWNLOAD.directApkUrl);
  expect(screen.getByRole('button', { name: 'Open app store' })).toBeEnabled();
});

test('offers to check again when there is no usable policy', async () => {
  renderWithProviders(<Gate locale="en" />);
  await completeCheck(0, { kind: 'configuration_error' });
  await press('Retry version check');
  expect(screen.queryByText('Version check unavailable')).toBeNull();
  await completeCheck(1, { kind: 'allowed' });
  expect(screen.getByText('The app')).toBeOnTheScreen();
});
