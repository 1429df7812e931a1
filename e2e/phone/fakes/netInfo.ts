import type { Device } from '../device/Device';

/** How long Android's module knows nothing after the app has first asked it. */
const FIRST_STATE_AFTER_MS = 100;
const UNKNOWN = { type: 'unknown', isConnected: false, isInternetReachable: false, details: {} };

export function netInfo(device: Device) {
  let isValidated = true;
  let isStuck = false;
  let hasState = false;
  function state() {
    if (!hasState) return UNKNOWN;
    const isConnected = device.network.isConnected && !isStuck;
    const type = isConnected ? 'wifi' : 'none';
    return { type, isConnected, isInternetReachable: isConnected && isValidated, details: {} };
  }
  function sendState() {
    hasState = true;
    device.app?.emit('netInfo.networkStatusDidChange', state());
  }
  device.reactNativeModule('RNCNetInfo', () => {
    hasState = false;
    return {
      getCurrentState: async () => {
        if (!hasState) setTimeout(sendState, FIRST_STATE_AFTER_MS).unref();
        return state();
      },
      configure: () => undefined,
      addListener: () => undefined,
      removeListeners: () => undefined,
    };
  });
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
    /** From now on, the module reports "offline" although the network works, as on some phones. */
    getStuckOffline() {
      isStuck = true;
      sendState();
    },
  };
}
