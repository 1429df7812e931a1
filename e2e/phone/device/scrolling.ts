import type { View } from './View';

export const scrolls = ({ type }: View) => /^(RCT|AndroidHorizontal)ScrollView$/.test(type);

const clamp = (value: number, max: number) => Math.max(0, Math.min(value, max));

/** Scrolls to a position, or as near as the content allows, and sends the scroll event. */
export function scrollTo(scroller: View, { x = scroller.offset.x, y = scroller.offset.y }): void {
  const { frame, offset } = scroller;
  const content = scroller.children[0]?.frame ?? frame;
  const contentOffset = {
    x: clamp(x, content.width - frame.width),
    y: clamp(y, content.height - frame.height),
  };
  if (contentOffset.x === offset.x && contentOffset.y === offset.y) return;
  scroller.offset = contentOffset;
  scroller.send('topScroll', {
    contentOffset,
    contentInset: { top: 0, right: 0, bottom: 0, left: 0 },
    contentSize: { width: content.width, height: content.height },
    layoutMeasurement: { width: frame.width, height: frame.height },
    velocity: { x: 0, y: 0 },
  });
}

/** How far to scroll so that a view of this start and length lies within the visible part. */
const distance = (start: number, length: number, visibleFrom: number, visibleLength: number) =>
  Math.min(start - visibleFrom, Math.max(0, start + length - visibleFrom - visibleLength));

/** Scrolls all scroll views that contain a view, just far enough to show it. */
export function scrollIntoView(view: View): void {
  for (const scroller of view.ancestors.filter(scrolls)) {
    const [{ box }, { box: visible, offset }] = [view, scroller];
    scrollTo(scroller, {
      x: offset.x + distance(box.x, box.width, visible.x, visible.width),
      y: offset.y + distance(box.y, box.height, visible.y, visible.height),
    });
  }
}
