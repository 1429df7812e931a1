import { records } from '../core/state';

interface PushDevice {
  /** Who registered the installation last. */
  accountId: string;
  token: string;
}

/** By the id of the installation. */
export const pushDevices = records(() => new Map<string, PushDevice>());

/** The accounts that have switched push on. */
export const pushConsents = records(() => new Set<string>());
