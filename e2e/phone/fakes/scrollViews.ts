import type { Device } from '../device/Device';
import { scrolls, scrollTo } from '../device/scrolling';

export function scrollViews(device: Device) {
  device.on('command', (view, name, [x, y]) => {
    if (!scrolls(view)) return;
    if (name === 'scrollTo') scrollTo(view, { x: Number(x), y: Number(y) });
    if (name === 'scrollToEnd') scrollTo(view, { x: Infinity, y: Infinity });
  });
  // After the content shrinks or the scroll view grows, the old position can lie beyond the end.
  device.on('viewResized', (view) => {
    const scroller = [view, view.parent].find((candidate) => candidate && scrolls(candidate));
    if (scroller) scrollTo(scroller, {});
  });
}
