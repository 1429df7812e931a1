import { fireEvent, screen } from '@testing-library/react-native';
import { Platform, RefreshControl } from 'react-native';

import { renderWithProviders } from '@/testing/renderWithProviders';

import { AppText } from '../content/AppText';
import { HeaderRefreshButton } from './HeaderRefresh';
import { RefreshableList } from './RefreshableList';

const onRefresh = jest.fn();
const list = (refreshing: boolean) => (
  <>
    <HeaderRefreshButton />
    <RefreshableList
      ListHeaderComponent={<AppText>Lessons</AppText>}
      data={[]}
      onRefresh={onRefresh}
      refreshing={refreshing}
      renderItem={null}
    />
  </>
);

beforeEach(() => onRefresh.mockClear());

test('on a phone the list is refreshed by pulling it down', () => {
  renderWithProviders(list(false));
  screen.UNSAFE_getByType(RefreshControl).props.onRefresh();
  expect(onRefresh).toHaveBeenCalledTimes(1);
  expect(screen.queryByRole('button')).toBeNull();
});

test('in a browser a button in the page header refreshes the list, and ignores presses meanwhile', () => {
  const platform = jest.replaceProperty(Platform, 'OS', 'web');
  const view = renderWithProviders(list(false), { locale: 'zh-TW' });
  expect(screen.getByText('Lessons')).toBeTruthy();
  fireEvent.press(screen.getByRole('button', { name: '重新整理' }));
  view.rerender(list(true));
  fireEvent.press(screen.getByRole('button', { name: '重新整理', busy: true }));
  expect(onRefresh).toHaveBeenCalledTimes(1);
  platform.restore();
});
