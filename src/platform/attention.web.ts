import type { HostInstance, ScrollView, View } from 'react-native';

/** Lets the keyboard and a screen reader go on at the view, unless they are in it or in a dialog. */
export function moveFocusTo(view: View): void {
  if (!(view instanceof HTMLElement)) return;
  const focused = document.activeElement;
  const dialog = focused?.closest('[aria-modal="true"]');
  if (view.contains(focused) || (dialog && !dialog.contains(view))) return;
  view.focus({ preventScroll: true });
}

export function scrollIntoView(
  view: View | HostInstance,
  _scroller: ScrollView,
  animated: boolean,
): void {
  if (!(view instanceof HTMLElement)) return;
  view.style.scrollMargin = '16px';
  view.scrollIntoView({ block: 'nearest', behavior: animated ? 'smooth' : 'instant' });
}
