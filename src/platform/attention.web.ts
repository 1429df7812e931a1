import type { HostInstance, ScrollView, View } from 'react-native';

/** Moves the focus to the view, unless it is already inside the view or in an open dialog. */
export function moveFocusTo(view: View): void {
  if (!(view instanceof HTMLElement)) return;
  const focused = document.activeElement;
  const dialog = focused?.closest('[aria-modal="true"]');
  if (view.contains(focused) || (dialog && !dialog.contains(view))) return;
  view.focus({ preventScroll: true });
}

export const timeToPress = async (milliseconds: number): Promise<number> => milliseconds;

export function scrollIntoView(
  view: View | HostInstance,
  _scroller: ScrollView,
  animated: boolean,
): void {
  if (!(view instanceof HTMLElement)) return;
  view.style.scrollMargin = '16px';
  view.scrollIntoView({ block: 'nearest', behavior: animated ? 'smooth' : 'instant' });
}
