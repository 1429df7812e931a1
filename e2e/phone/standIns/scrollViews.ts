import type { Device } from '../device/Device';
import { scrolls, scrollTo } from '../device/scrolling';

export function scrollViews(device: Device) {
  device.on('command', (view, name, [x, y]) => {
    if (!scrolls(view)) return;
    if (name === 'scrollTo') scrollTo(view, { x: Number(x), y: Number(y) });
    if (name === 'scrollToEnd') scrollTo(view, { x: Infinity, y: Infinity });
  });
  // Content that shrinks, or room that grows, takes back what was scrolled too far.
  device.on('viewResized', (view) => {
    const scroller = [view, view.parent].find((near) => near && scrolls(near));
    if (scroller) scrollTo(scroller, {});
  });
}
