import { records } from '../core/State';

interface PushDevice {
  /** The account that registered the installation last. */
  accountId: string;
  token: string;
}

/** The devices by their installation id. */
export const pushDevices = records(() => new Map<string, PushDevice>());

/** The accounts that have turned push notifications on. */
export const pushConsents = records(() => new Set<string>());
