import type { Device } from '../device/Device';

export function safeArea(device: Device) {
  const { width, height, statusBar, navigationBar } = device.display;
  const metrics = {
    frame: { x: 0, y: 0, width, height },
    insets: { top: statusBar, right: 0, bottom: navigationBar, left: 0 },
  };
  device.reactNativeModule('RNCSafeAreaContext', () => ({
    getConstants: () => ({ initialWindowMetrics: metrics }),
  }));
  device.on('viewAdded', (view) => {
    if (view.type === 'RNCSafeAreaProvider') view.send('topInsetsChange', metrics);
  });
}
