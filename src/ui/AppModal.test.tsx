/*
 * Checks that `AppModal` hands its animation on to the native `Modal`, and replaces it with "none"
 * under reduced motion.
 */
import { screen } from '@testing-library/react-native';
import { Modal } from 'react-native';

import { useReducedMotion } from '@/platform/reducedMotion';
import { renderWithProviders } from '@/testing/renderWithProviders';

import { AppModal } from './AppModal';

jest.mock('@/platform/reducedMotion');

test.each([
  [false, 'slide'],
  [true, 'none'],
])('with reduced motion %s a window that slides in has the animation %s', (reduced, animation) => {
  // Set before the render, because the component asks for it while rendering.
  jest.mocked(useReducedMotion).mockReturnValue(reduced);
  renderWithProviders(<AppModal animationType="slide" />);
  expect(screen.UNSAFE_getByType(Modal).props.animationType).toBe(animation);
});
