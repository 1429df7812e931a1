import type { Device } from '../device/Device';

export function appState(device: Device) {
  const state = () => (device.isInFront ? 'active' : 'background');
  device.reactNativeModule('AppState', (app) => ({
    getConstants: () => ({ initialAppState: state() }),
    getCurrentAppState: (tell: (now: object) => void) => app.callBack(tell, { app_state: state() }),
  }));
  device.on('front', () => device.app?.emit('appStateDidChange', { app_state: state() }));
  // A back action that the app does not take leaves it.
  device.reactNativeModule('DeviceEventManager', () => ({
    invokeDefaultBackPressHandler: () => device.setInFront(false),
  }));
}
