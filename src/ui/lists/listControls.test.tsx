import { fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { renderWithProviders } from '@/testing/renderWithProviders';

import { ListSearchToolbar } from '../controls/ListSearchToolbar';
import { SingleSelectFilterSheet } from '../overlays/SingleSelectFilterSheet';

const texts = { placeholder: 'Order number', clearLabel: 'Clear', filterLabel: 'Filter' };

test('the toolbar searches, clears and opens the filter', () => {
  const onFilterPress = jest.fn();
  function Toolbar() {
    const [value, setValue] = useState('');
    return (
      <ListSearchToolbar
        {...texts}
        inputTestID="search"
        onChangeText={setValue}
        onClear={() => setValue('')}
        onFilterPress={onFilterPress}
        value={value}
      />
    );
  }
  renderWithProviders(<Toolbar />);
  expect(screen.queryByRole('button', { name: 'Clear' })).toBeNull();
  fireEvent.changeText(screen.getByLabelText('Order number'), 'TN-1');
  expect(screen.getByTestId('search').props.value).toBe('TN-1');
  fireEvent.press(screen.getByTestId('search-clear'));
  expect(screen.getByTestId('search').props.value).toBe('');
  expect(screen.queryByRole('button', { name: 'Clear' })).toBeNull();

  fireEvent.press(screen.getByRole('button', { name: 'Filter', selected: false }));
  expect(onFilterPress).toHaveBeenCalledTimes(1);
});

test('the filter button shows how many filters are active, up to nine', () => {
  const toolbar = (count: number) => (
    <ListSearchToolbar
      {...texts}
      activeFilterCount={count}
      onClear={() => undefined}
      onFilterPress={() => undefined}
      value=""
    />
  );
  const view = renderWithProviders(toolbar(12));
  expect(screen.getByRole('button', { name: 'Filter', selected: true })).toBeTruthy();
  expect(screen.getByText('9', { includeHiddenElements: true })).toBeTruthy();
  view.rerender(toolbar(0));
  expect(screen.queryByText('0', { includeHiddenElements: true })).toBeNull();
});

test('a row of the sheet selects and then closes, even if it was already selected', () => {
  const calls: string[] = [];
  renderWithProviders(
    <SingleSelectFilterSheet
      closeLabel="Close"
      onClose={() => calls.push('close')}
      onSelect={(value) => calls.push(value)}
      options={[
        { value: 'all', label: 'All lessons' },
        { value: 'group', label: 'Group lesson' },
      ]}
      selectedValue="all"
      title="Lesson type"
      visible
    />,
  );
  fireEvent.press(screen.getByRole('radio', { name: 'All lessons', checked: true }));
  fireEvent.press(screen.getByRole('radio', { name: 'Group lesson', checked: false }));
  expect(calls).toEqual(['all', 'close', 'group', 'close']);

  // The close button in the header, and the backdrop.
  screen.getAllByRole('button', { name: 'Close' }).forEach((button) => fireEvent.press(button));
  expect(calls.slice(4)).toEqual(['close', 'close']);
});
