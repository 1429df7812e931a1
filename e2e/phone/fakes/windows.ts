import type { Device } from '../device/Device';
import type { View } from '../device/View';

const isCovered = (view: View | undefined): boolean =>
  view !== undefined && (view.isCoveredPage || isCovered(view.parent));

/** Modal windows. Each is visible only while its page is. */
export function windows(device: Device) {
  device.on('viewAdded', (view) => {
    if (!view.isWindow) return;
    view.send('topShow');
    // Android shows a new window immediately, even if another page covers the one that opened it.
    if (isCovered(view)) device.problems.push('A window of a covered page opened over another one');
  });
}
