import { configuredAppVersion, nativeAppVersion } from '@/platform/device/appInfo';

/** The installed app's version, else the one it was configured with, else the empty text. */
export function getMobileAppVersion(): string {
  return nativeAppVersion()?.trim() || configuredAppVersion()?.trim() || '';
}
