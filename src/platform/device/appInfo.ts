import { requireOptionalNativeModule } from 'expo';
import { nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import Constants from 'expo-constants';

/** The version of the installed build; a browser has none. */
export function nativeAppVersion(): string | null {
  return nativeApplicationVersion;
}

/** The number of the installed build; a browser has none. */
export function nativeBuildNumber(): string | null {
  return nativeBuildVersion;
}

/** The version written in the app configuration that the build carries. */
export function configuredAppVersion(): string | undefined {
  return Constants.expoConfig?.version;
}

/**
 * The extra settings of the app configuration that was installed. `Constants.expoConfig` would be
 * that of a downloaded update, which could then vouch for itself; a browser has no other.
 */
export function appConfigExtra(): Record<string, unknown> | undefined {
  const installed = requireOptionalNativeModule<{ manifest?: unknown }>('ExponentConstants');
  const config: typeof Constants.expoConfig =
    typeof installed?.manifest === 'string' ? JSON.parse(installed.manifest) : Constants.expoConfig;
  return config?.extra;
}
