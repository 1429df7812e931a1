import type { DeviceInfo } from './deviceInfoContract';

declare global {
  interface Window {
    /** Only tests set it: a browser does not tell who made its device. */
    tarnovaDeviceMaker?: string;
  }
}

export function deviceInfo(): DeviceInfo {
  const manufacturer = window.tarnovaDeviceMaker ?? null;
  return { manufacturer, brand: null, name: 'Browser', isPhysical: true };
}
