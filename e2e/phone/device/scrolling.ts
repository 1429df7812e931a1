import type { View } from './View';

export const scrolls = ({ type }: View) => /^(RCT|AndroidHorizontal)ScrollView$/.test(type);

const within = (value: number, most: number) => Math.max(0, Math.min(value, most));

/** Scrolls as far towards a place as the content allows, and tells the app. */
export function scrollTo(scroller: View, { x = scroller.offset.x, y = scroller.offset.y }): void {
  const { frame, offset } = scroller;
  const content = scroller.children[0]?.frame ?? frame;
  const contentOffset = {
    x: within(x, content.width - frame.width),
    y: within(y, content.height - frame.height),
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

/** How far a stretch must move to lie within another. */
const beyond = (start: number, length: number, from: number, room: number) =>
  Math.min(start - from, Math.max(0, start + length - from - room));

/** Scrolls everything around a view just enough to show it. */
export function scrollIntoView(view: View): void {
  for (const scroller of view.ancestors.filter(scrolls)) {
    const [{ box }, { box: room, offset }] = [view, scroller];
    scrollTo(scroller, {
      x: offset.x + beyond(box.x, box.width, room.x, room.width),
      y: offset.y + beyond(box.y, box.height, room.y, room.height),
    });
  }
}
