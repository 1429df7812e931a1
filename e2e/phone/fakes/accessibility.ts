import type { Device } from '../device/Device';

export function accessibility(device: Device) {
  /** The texts that the app has sent to the screen reader. */
  const announced: string[] = [];
  device.reactNativeModule('AccessibilityInfo', (app) => ({
    isReduceMotionEnabled: (done: (isOn: boolean) => void) => app.callBack(done, false),
    isTouchExplorationEnabled: (done: (isOn: boolean) => void) => app.callBack(done, false),
    announceForAccessibility: (text: string) => void announced.push(text),
    getRecommendedTimeoutMillis: (ms: number, done: (ms: number) => void) => app.callBack(done, ms),
  }));
  return { announced };
}
