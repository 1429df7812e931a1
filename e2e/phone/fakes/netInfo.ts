import type { Device } from '../device/Device';

export function netInfo(device: Device) {
  let isValidated = true;
  function state() {
    const { isConnected } = device.network;
    const type = isConnected ? 'wifi' : 'none';
    return { type, isConnected, isInternetReachable: isConnected && isValidated, details: {} };
  }
  const sendState = () => device.app?.emit('netInfo.networkStatusDidChange', state());
  device.reactNativeModule('RNCNetInfo', () => ({
    getCurrentState: async () => state(),
    configure: () => undefined,
    addListener: () => undefined,
    removeListeners: () => undefined,
  }));
  return {
    setConnected(isConnected: boolean) {
      device.network.isConnected = isConnected;
      sendState();
    },
    /** The network works, but Android cannot reach the server that it uses to check connections. */
    blockSystemProbe() {
      isValidated = false;
      sendState();
    },
  };
}
