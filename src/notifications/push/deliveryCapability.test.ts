/*
 * Checks how maker, brand and hardware decide the delivery mode on Android.
 */
import { resolvePushDeliveryCapability } from './deliveryCapability';

// In the first row the blank maker gives way to the trimmed brand. In the third, "Google" hides
// the listed brand "Redmi".
test.each([
  [' ', 'Xiaomi ', true, 'vendor_channel_unavailable', 'Xiaomi'],
  ['OnePlus', 'Google', true, 'vendor_channel_unavailable', 'OnePlus'],
  ['Google', 'Redmi', true, 'standard_best_effort', 'Google'],
  [null, null, true, 'standard_best_effort', null],
  ['OPPO', 'OPPO', false, 'unavailable', null],
])('maker %j and brand %j, physical %s: %s', (manufacturer, brand, isPhysical, mode, vendor) => {
  const device = { manufacturer, brand, isPhysical };
  expect(resolvePushDeliveryCapability('android', device)).toEqual({ mode, vendor });
});
