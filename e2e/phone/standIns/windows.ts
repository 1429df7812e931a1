import type { Device } from '../device/Device';
import type { View } from '../device/View';

const isCovered = (view: View | undefined): boolean =>
  view !== undefined && (view.isCoveredPage || isCovered(view.parent));

/** Modal windows. One goes off the screen with its page, and comes back with it. */
export function windows(device: Device) {
  device.on('viewAdded', (view) => {
    if (!view.isWindow) return;
    view.send('topShow');
    // Android opens a new window at once, wherever its page is.
    if (isCovered(view)) device.problems.push('A window of a covered page opened over another one');
  });
}
