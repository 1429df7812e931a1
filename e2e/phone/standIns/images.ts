import type { Device } from '../device/Device';

/** A picture is given its source, and neither loads nor fails. */
export function images(device: Device) {
  device.expoView('ExpoImage', ['source', 'contentFit', 'cachePolicy', 'accessibilityLabel']);
}
