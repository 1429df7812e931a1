import { configuredAppVersion, nativeAppVersion } from '@/platform/device/appInfo';

/** The installed app's version, else the configured one, else an empty string. */
export function getMobileAppVersion(): string {
  return nativeAppVersion()?.trim() || configuredAppVersion()?.trim() || '';
}
