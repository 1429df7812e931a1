/*
 * Estimates from the maker's name and the kind of device how well push can be delivered. The rules
 * take their input as arguments, so tests need no real device.
 */
import { deviceInfo } from '@/platform/device/deviceInfo';
import type { DeviceInfo } from '@/platform/device/deviceInfoContract';

interface PushDeliveryCapability {
  mode: 'unavailable' | 'vendor_channel_unavailable' | 'standard_best_effort';
  vendor: string | null;
}

/** Manufacturers whose Android versions do not reliably deliver standard push notifications. */
const UNRELIABLE_VENDORS = /oppo|realme|oneplus|huawei|honor|xiaomi|redmi|poco/i;

export function resolvePushDeliveryCapability(
  platform: string,
  { manufacturer, brand, isPhysical }: Omit<DeviceInfo, 'name'>,
): PushDeliveryCapability {
  if (!isPhysical) return { mode: 'unavailable', vendor: null };
  // `||` rather than `??` lets a blank name fall through: maker " " and brand "Xiaomi " give
  // "Xiaomi", and two blanks give null.
  const vendor = manufacturer?.trim() || brand?.trim() || null;
  const isUnreliable = platform === 'android' && UNRELIABLE_VENDORS.test(vendor ?? '');
  return { mode: isUnreliable ? 'vendor_channel_unavailable' : 'standard_best_effort', vendor };
}

export function getPushDeliveryCapability(): PushDeliveryCapability {
  return resolvePushDeliveryCapability('android', deviceInfo());
}
