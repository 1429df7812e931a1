import type { View } from '../device/View';

function* inFront(views: View[]): Generator<View> {
  for (const view of views) {
    const { type, props, children } = view;
    if (props.display === 'none' || view.isCoveredPage) continue;
    if (type === 'RNSScreenStackHeaderConfig' && props.hidden) continue;
    yield view;
    yield* inFront(children);
  }
}

/** The views of the topmost window, without those of hidden and covered pages. */
export function shownViews(roots: View[]): View[] {
  const views = [...inFront(roots)];
  const window = views.findLast((view) => view.isWindow);
  return window ? [...inFront([window])] : views;
}

/** The visible texts. A native header's title is a property, not a text view. */
export function textsOf(views: View[]): string[] {
  return views.flatMap((view) => {
    if (view.type === 'RNSScreenStackHeaderConfig') return String(view.props.title ?? '') || [];
    return (view.type === 'RCTText' && view.text) || [];
  });
}

export const isField = ({ type, props }: View) =>
  type === 'AndroidTextInput' && props.editable !== false;

export function takesTaps({ type, props, ancestors }: View): boolean {
  const { disabled } = (props.accessibilityState ?? {}) as { disabled?: boolean };
  const isControl = (props.focusable && props.accessible) || props.isPressable;
  return (
    Boolean(isControl) &&
    type !== 'AndroidTextInput' &&
    !disabled &&
    !ancestors.some((ancestor) => ancestor.props.pointerEvents === 'none')
  );
}
