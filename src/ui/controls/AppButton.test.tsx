import { fireEvent, screen } from '@testing-library/react-native';

import { renderWithProviders } from '@/testing/renderWithProviders';

import { AppButton } from './AppButton';

const button = () => screen.getByRole('button', { name: 'Save' });

test.each([
  ['ready', {}, { presses: 1, busy: false, disabled: false, opacity: 1 }],
  ['loading', { loading: true }, { presses: 0, busy: true, disabled: true, opacity: 1 }],
  ['disabled', { disabled: true }, { presses: 0, busy: false, disabled: true, opacity: 0.45 }],
])('a %s button', (_state, props, { presses, busy, disabled, opacity }) => {
  const onPress = jest.fn();
  renderWithProviders(<AppButton label="Save" onPress={onPress} {...props} />);
  fireEvent.press(button());
  expect(onPress).toHaveBeenCalledTimes(presses);
  expect(button()).toHaveStyle({ opacity });
  expect(screen.getByRole('button', { name: 'Save', busy, disabled })).toBeTruthy();
});
