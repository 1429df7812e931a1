import { NavigationContext } from '@react-navigation/native';
import { act, screen, within } from '@testing-library/react-native';
import type { ContextType } from 'react';
import { Modal } from 'react-native';

import { useReducedMotion } from '@/platform/reducedMotion';
import { renderWithProviders } from '@/testing/renderWithProviders';

import { AppText } from '../content/AppText';
import { AppModal } from './AppModal';
import { type ToastApi, useToast } from './ToastProvider';

jest.mock('@/platform/reducedMotion');

test.each([
  [false, 'slide'],
  [true, 'none'],
])('with reduced motion %s, a sliding modal has the animation %s', (reduced, animation) => {
  jest.mocked(useReducedMotion).mockReturnValue(reduced);
  renderWithProviders(<AppModal animationType="slide" />);
  expect(screen.UNSAFE_getByType(Modal).props.animationType).toBe(animation);
});

// Being hidden from the start is no dismissal; only the change from shown to hidden counts.
test('a modal calls onDismiss once after it was shown, and not before', () => {
  const onDismiss = jest.fn();
  renderWithProviders(<AppModal onDismiss={onDismiss} visible={false} />);
  screen.rerender(<AppModal onDismiss={onDismiss} visible />);
  expect(onDismiss).not.toHaveBeenCalled();
  screen.rerender(<AppModal onDismiss={onDismiss} visible={false} />);
  // A new function while the modal stays hidden must not count as another dismissal. It forwards
  // to the same mock, so a second call would show up in the count.
  screen.rerender(<AppModal onDismiss={() => onDismiss()} visible={false} />);
  expect(onDismiss).toHaveBeenCalledTimes(1);
});

test('a modal is hidden while another page covers its own, without being dismissed', () => {
  // The page starts out covered, so the modal is wanted from its first render but not shown.
  let isInFront = false;
  const listeners = new Set<() => void>();
  const page = {
    isFocused: () => isInFront,
    // The event name is ignored: every listener is told about both gaining and losing focus.
    addListener: (_event: string, listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  } as unknown as ContextType<typeof NavigationContext>;
  const setInFront = (value: boolean) => {
    // The flag changes before the listeners run, so one that asks `isFocused` gets the new answer.
    isInFront = value;
    act(() => listeners.forEach((notify) => notify()));
  };
  const onDismiss = jest.fn();
  renderWithProviders(
    <NavigationContext.Provider value={page}>
      <AppModal onDismiss={onDismiss}>
        <AppText>sheet</AppText>
      </AppModal>
    </NavigationContext.Provider>,
  );
  expect(screen.queryByText('sheet')).toBeNull();
  setInFront(true);
  screen.getByText('sheet');
  setInFront(false);
  expect(screen.queryByText('sheet')).toBeNull();
  // `AppModal` passes `mounted || wanted` to its dismissal hook, and `wanted` stayed true
  // throughout.
  expect(onDismiss).not.toHaveBeenCalled();
});

test('the topmost modal shows the toast, which it would otherwise cover', () => {
  jest.mocked(useReducedMotion).mockReturnValue(true);
  let toast: ToastApi | undefined;
  // Both modals are always rendered and only `visible` differs, as with sheets that stay in their
  // page's tree.
  function Windows({ open }: { open: string[] }) {
    toast = useToast();
    return ['sheet', 'dialog'].map((name) => (
      <AppModal key={name} visible={open.includes(name)}>
        <AppText>{name}</AppText>
      </AppModal>
    ));
  }
  /** Returns the name of the modal that contains the toast, or "page". */
  const place = () => {
    // Exactly one alert may exist, so the toast must move between windows and not be shown in two
    // at once.
    expect(screen.getAllByRole('alert')).toHaveLength(1);
    const holder = screen
      .UNSAFE_queryAllByType(Modal)
      .find((window) => within(window).queryByRole('alert'));
    return holder ? within(holder).getByText(/sheet|dialog/).props.children : 'page';
  };

  renderWithProviders(<Windows open={['sheet']} />);
  act(() => toast?.show('Not saved', 'error'));
  expect(place()).toBe('sheet');
  screen.rerender(<Windows open={['sheet', 'dialog']} />);
  expect(place()).toBe('dialog');
  // Closing the lower modal must leave the toast in the upper one.
  screen.rerender(<Windows open={['dialog']} />);
  expect(place()).toBe('dialog');
  screen.rerender(<Windows open={[]} />);
  expect(place()).toBe('page');
});
