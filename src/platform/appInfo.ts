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

/** The extra settings of the app configuration that the build carries. */
export function appConfigExtra(): Record<string, unknown> | undefined {
  return Constants.expoConfig?.extra;
}
