// The simulated device of the unit tests: fakes for native modules, and the settings of a
// development build. Jest loads this file before every test file.
import { randomUUID as mockRandomUuid } from 'node:crypto';

import { exposeToBundler, readBuildSettings, resourceIdentity } from '../../config/buildSettings';

/**
 * The fake app config and the bundler's values come from this one object, so the two agree within
 * a test.
 */
const settings = readBuildSettings({ NODE_ENV: 'test' });
exposeToBundler(settings);
/**
 * The `mock` prefix is required: Jest lifts `jest.mock` calls above the imports and rejects a
 * factory that uses an outer variable without it. The factory reads this constant when
 * expo-constants is first required, which must come after this assignment.
 */
const mockAppConfig = {
  version: '1.0.0',
  extra: {
    resourceIdentity: resourceIdentity(settings),
    eas: { projectId: settings.TARNOVA_BUILD_PROJECT_ID },
  },
};

jest.mock('@react-native-async-storage/async-storage', () =>
  jest.requireActual('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);

jest.mock('@react-native-community/netinfo', () =>
  jest.requireActual('@react-native-community/netinfo/jest/netinfo-mock.js'),
);

// The provider hands its children through unchanged, so a tree below it renders without Stripe's
// native module.
jest.mock('@stripe/stripe-react-native/lib/module/components/StripeProvider', () => ({
  StripeProvider: ({ children }: { children: unknown }) => children,
}));

// An empty result has no `error` field, so a caller that checks for one sees success. False from
// `handleURLCallback` means that the link was not one for Stripe.
jest.mock('@stripe/stripe-react-native/lib/module/functions', () => ({
  initPaymentSheet: jest.fn(async () => ({})),
  presentPaymentSheet: jest.fn(async () => ({})),
  confirmPayment: jest.fn(async () => ({})),
  handleURLCallback: jest.fn(async () => false),
}));

jest.mock('expo-constants', () => {
  const actual = jest.requireActual<{ default: object }>('expo-constants');
  // The real constants become the prototype: every other field is still inherited, and only
  // `expoConfig` is covered. A property defined this way is neither writable nor enumerable, so a
  // spread of the constants would lose it.
  const constants = Object.create(actual.default, { expoConfig: { value: mockAppConfig } });
  // A spread leaves out a non-enumerable `__esModule`. Without the flag, a default import could
  // receive the whole module object instead of `constants`.
  return { ...actual, __esModule: true, default: constants };
});

jest.mock('expo-crypto', () => ({
  ...jest.requireActual<object>('expo-crypto'),
  randomUUID: mockRandomUuid,
}));

// The icon font counts as loaded, so that no icon re-renders during a test.
jest.mock('expo-font', () => ({
  ...jest.requireActual<object>('expo-font'),
  isLoaded: () => true,
}));

// A phone whose user has not been asked for permission yet. The real library cannot be loaded
// without native modules.
jest.mock('expo-notifications', () => {
  // Called once per listener function, so each has its own record of calls, and each subscription
  // its own `remove`.
  const subscribe = () => jest.fn(() => ({ remove: jest.fn() }));
  // Asking returns this same answer, so a test that needs a granted permission must override the
  // mock.
  const unasked = { granted: false, status: 'denied', canAskAgain: true };
  return {
    AndroidImportance: { HIGH: 6 },
    AndroidNotificationVisibility: { PRIVATE: 2 },
    PermissionStatus: { GRANTED: 'granted' },
    addNotificationReceivedListener: subscribe(),
    addNotificationResponseReceivedListener: subscribe(),
    addPushTokenListener: subscribe(),
    clearLastNotificationResponse: jest.fn(),
    dismissAllNotificationsAsync: jest.fn(async () => undefined),
    dismissNotificationAsync: jest.fn(async () => undefined),
    getExpoPushTokenAsync: jest.fn(async () => ({ data: 'push-token' })),
    getLastNotificationResponse: jest.fn(() => null),
    getPresentedNotificationsAsync: jest.fn(async () => []),
    getPermissionsAsync: jest.fn(async () => unasked),
    requestPermissionsAsync: jest.fn(async () => unasked),
    setNotificationChannelAsync: jest.fn(async () => null),
    setNotificationHandler: jest.fn(),
    unregisterForNotificationsAsync: jest.fn(async () => undefined),
  };
});

// The map belongs to one run of this factory. Texts last from test to test within a file, but a
// module required after `jest.resetModules` gets an empty store.
jest.mock('expo-secure-store', () => {
  const texts = new Map<string, string>();
  // Accepts letters, digits, underscores, dots and hyphens: "token.v1" passes, while "user:1" and
  // an empty key throw. The callers are async, so the error arrives as a rejected promise.
  const validKey = (key: string) => {
    if (!/^[\w.-]+$/.test(key)) throw new Error('Invalid key provided to SecureStore');
    return key;
  };
  return {
    getItemAsync: jest.fn(async (key: string) => texts.get(validKey(key)) ?? null),
    setItemAsync: jest.fn(async (key: string, text: string) => void texts.set(validKey(key), text)),
    deleteItemAsync: jest.fn(async (key: string) => void texts.delete(validKey(key))),
  };
});
