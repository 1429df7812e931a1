import type { Device } from '../device/Device';

/** Picture views accept their properties, but never load and never fail. */
export function images(device: Device) {
  device.expoView('ExpoImage', ['source', 'contentFit', 'cachePolicy', 'accessibilityLabel']);
}
