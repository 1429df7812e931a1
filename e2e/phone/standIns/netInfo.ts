import type { Device } from '../device/Device';

export function netInfo(device: Device) {
  let isValidated = true;
  function state() {
    const { isConnected } = device.network;
    const type = isConnected ? 'wifi' : 'none';
    return { type, isConnected, isInternetReachable: isConnected && isValidated, details: {} };
  }
  const tell = () => device.app?.emit('netInfo.networkStatusDidChange', state());
  device.reactNativeModule('RNCNetInfo', () => ({
    getCurrentState: async () => state(),
    configure: () => undefined,
    addListener: () => undefined,
    removeListeners: () => undefined,
  }));
  return {
    setConnected(isConnected: boolean) {
      device.network.isConnected = isConnected;
      tell();
    },
    /** The network works, but the server that Android tries it against cannot be reached. */
    blockSystemProbe() {
      isValidated = false;
      tell();
    },
  };
}
