import type { Device } from '../device/Device';

export function accessibility(device: Device) {
  /** What the app has asked the screen reader to say. */
  const announced: string[] = [];
  device.reactNativeModule('AccessibilityInfo', (app) => ({
    isReduceMotionEnabled: (tell: (isOn: boolean) => void) => app.callBack(tell, false),
    isTouchExplorationEnabled: (tell: (isOn: boolean) => void) => app.callBack(tell, false),
    announceForAccessibility: (text: string) => void announced.push(text),
  }));
  return { announced };
}
