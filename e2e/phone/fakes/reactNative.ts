import { readFileSync } from 'node:fs';

import type { Device } from '../device/Device';
import { PIXELS_PER_POINT } from '../device/layout';
import type { ViewNode } from '../device/ViewTree';

const FLAGS = 'react-native/src/private/featureflags/ReactNativeFeatureFlags';
const nothing = () => undefined;

/** The native code returns the same defaults that the JavaScript lists. */
function featureFlags() {
  const source = readFileSync(require.resolve(FLAGS), 'utf8');
  const flags = [...source.matchAll(/createNativeFlagGetter\('(\w+)', ([\w.]+)\)/g)];
  return Object.fromEntries(flags.map(([, name, value = '']) => [name, () => JSON.parse(value)]));
}

/** The native modules that React Native needs to start. */
export function reactNative(device: Device) {
  const { width, height, fontScale = 1 } = device.display;
  const size = { width, height, scale: PIXELS_PER_POINT, fontScale };
  const constants = {
    PlatformConstants: {
      reactNativeVersion: { major: 0, minor: 86, patch: 3 },
      Version: 35,
      Release: '15',
      uiMode: 'normal',
    },
    DeviceInfo: { Dimensions: { window: size, screen: size }, isEdgeToEdge: true },
    SourceCode: { scriptURL: 'assets://index.android.bundle' },
    I18nManager: { isRTL: false, doLeftAndRightSwapInRTL: true, localeIdentifier: device.locale },
  };
  for (const [name, values] of Object.entries(constants)) {
    device.reactNativeModule(name, () => ({ getConstants: () => values }));
  }

  device.reactNativeModule('NativeReactNativeFeatureFlagsCxx', featureFlags);
  device.reactNativeModule('ExceptionsManager', () => ({
    reportException({ message }: { message: string }) {
      device.problems.push(`Uncaught: ${message}`);
    },
  }));
  device.reactNativeModule('NativeMicrotasksCxx', (app) => ({
    queueMicrotask: (work: () => void) => queueMicrotask(() => app.run(work)),
  }));
  device.reactNativeModule('NativeIdleCallbacksCxx', (app) => ({
    requestIdleCallback: (work: (deadline: object) => void) =>
      app.timers.add(() => app.callBack(work, { didTimeout: false, timeRemaining: () => 50 }), 0),
    cancelIdleCallback: app.timers.clear,
  }));
  device.reactNativeModule('NativeDOMCxx', ({ views }) => ({
    ...views.measures,
    linkRootNode: () => ({}),
    isConnected: ({ view }: ViewNode) => views.has(view),
    getParentNode: ({ view }: Partial<ViewNode>) => view?.parent?.handle ?? null,
    getChildNodes: ({ view }: ViewNode) => view.children.map(({ handle }) => handle),
  }));
  // React Native creates an empty blob to check for support. Blobs cannot be read here.
  device.reactNativeModule('BlobModule', () => ({
    getConstants: () => ({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: null }),
    createFromParts: nothing,
  }));
  device.reactNativeModule('Appearance', () => ({
    getColorScheme: () => 'light',
    addListener: nothing,
  }));
  device.reactNativeModule('SoundManager', () => ({ playTouchSound: nothing }));
  device.lacks('reactNative', 'NativePerformanceCxx', 'NativeAnimatedTurboModule', 'UIManager');
  device.lacks('reactNative', 'NativeUnimoduleProxy', 'EXDevLauncher', 'ExponentConstants');
  device.lacks('reactNative', 'FrameRateLogger');
  // Expo also looks for its modules among those of React Native.
  for (const kind of ['expo', 'reactNative'] as const) {
    device.lacks(kind, 'ExpoGo', 'ExpoObserve', 'NativeModulesProxy');
  }
}
