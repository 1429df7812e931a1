import type { DeviceInfo } from './deviceInfoContract';

declare global {
  interface Window {
    /** Set only by tests, because browsers do not reveal the device's manufacturer. */
    tarnovaDeviceMaker?: string;
  }
}

export function deviceInfo(): DeviceInfo {
  const manufacturer = window.tarnovaDeviceMaker ?? null;
  return { manufacturer, brand: null, name: 'Browser', isPhysical: true };
}
