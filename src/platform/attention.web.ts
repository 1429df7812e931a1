import type { HostInstance, ScrollView, View } from 'react-native';

/**
 * Moves the focus to the view, unless it is already inside the view. If a dialog is open, it stays
 * there, and moves when the dialog has closed and the button that had opened it is gone, too.
 */
export function moveFocusTo(view: View): void {
  if (!(view instanceof HTMLElement)) return;
  const focused = document.activeElement;
  const dialog = focused?.closest('[aria-modal="true"]');
  if (dialog && !dialog.contains(view)) {
    const closing = new MutationObserver(() => {
      if (dialog.isConnected) return;
      closing.disconnect();
      if (document.activeElement === document.body) view.focus({ preventScroll: true });
    });
    closing.observe(document.body, { childList: true });
  } else if (!view.contains(focused)) {
    view.focus({ preventScroll: true });
  }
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
