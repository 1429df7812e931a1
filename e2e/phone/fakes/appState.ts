import type { Device } from '../device/Device';

export function appState(device: Device) {
  const state = () => (device.isInFront ? 'active' : 'background');
  device.reactNativeModule('AppState', (app) => ({
    getConstants: () => ({ initialAppState: state() }),
    getCurrentAppState: (done: (now: object) => void) => app.callBack(done, { app_state: state() }),
  }));
  device.on('front', () => device.app?.emit('appStateDidChange', { app_state: state() }));
  // Android puts the app in the background when the app does not handle the back action.
  device.reactNativeModule('DeviceEventManager', () => ({
    invokeDefaultBackPressHandler: () => device.setInFront(false),
  }));
}
