import { requireOptionalNativeModule } from 'expo';
import { nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import Constants from 'expo-constants';

/** The version of the installed build; null in a browser. */
export function nativeAppVersion(): string | null {
  return nativeApplicationVersion;
}

/** The number of the installed build; null in a browser. */
export function nativeBuildNumber(): string | null {
  return nativeBuildVersion;
}

/** The version in the build's app configuration. */
export function configuredAppVersion(): string | undefined {
  return Constants.expoConfig?.version;
}

/**
 * The extra settings of the installed app configuration. `Constants.expoConfig` may belong to a
 * downloaded update, which must not be able to confirm its own settings; a browser has only that
 * one.
 */
export function appConfigExtra(): Record<string, unknown> | undefined {
  const installed = requireOptionalNativeModule<{ manifest?: unknown }>('ExponentConstants');
  const config: typeof Constants.expoConfig =
    typeof installed?.manifest === 'string' ? JSON.parse(installed.manifest) : Constants.expoConfig;
  return config?.extra;
}
