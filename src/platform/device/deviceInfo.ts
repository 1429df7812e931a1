/*
 * Reads the device's details from expo-device; the owner's name for it is used only without a
 * model name.
 */
import * as Device from 'expo-device';

import type { DeviceInfo } from './deviceInfoContract';

export function deviceInfo(): DeviceInfo {
  return {
    manufacturer: Device.manufacturer,
    brand: Device.brand,
    name: Device.modelName ?? Device.deviceName,
    isPhysical: Device.isDevice,
  };
}
