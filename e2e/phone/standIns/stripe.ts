import type { Device } from '../device/Device';

export function stripe(device: Device) {
  device.reactNativeModule('StripeSdk', () => ({
    getConstants: () => ({ API_VERSIONS: {}, SYSTEM_INFO: {} }),
    initialise: async () => undefined,
    // On Android it takes no link.
    handleURLCallback: async () => null,
  }));
  device.lacks('reactNative', 'OnrampSdk');
}
