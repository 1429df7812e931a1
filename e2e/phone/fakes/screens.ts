import type { Device } from '../device/Device';

export function screens(device: Device) {
  device.on('viewAdded', (view) => {
    if (view.type !== 'RNSScreen') return;
    view.send('topWillAppear');
    view.send('topAppear');
  });
}
