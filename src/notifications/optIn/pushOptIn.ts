import { heldState } from '@/runtime/heldState';
import { fetchNotificationPreferences } from '@/session/accountService';

import { enablePushNotifications } from '../push/enablePush';
import { thrownFailure } from '../push/pushApi';
import { getPushPermissionState, type PushPermissionState } from '../push/pushPermission';

interface PushCheck {
  permission: PushPermissionState;
  /** The server has push switched on, and knows a device to send it to. */
  registered: boolean;
}

interface EnableOutcome {
  ok: boolean;
  /** None for an enabling that went well and that the check did not confirm. */
  error: string | null;
}

export function isEnabled({ permission, registered }: PushCheck): boolean {
  return permission === 'granted' && registered;
}

/** How push stands for the signed-in user on this device, as one screen knows it. */
export class PushOptIn {
  readonly state = heldState<PushCheck & { loading: boolean; saving: boolean }>({
    permission: 'undetermined',
    registered: false,
    loading: true,
    saving: false,
  });
  private checks = 0;
  private isCatchingUp = false;

  refresh = async (): Promise<PushCheck> => {
    const number = ++this.checks;
    const [permission, preferences] = await Promise.all([
      getPushPermissionState(),
      fetchNotificationPreferences(),
    ]);
    const registered =
      preferences.ok && preferences.data.pushEnabled && preferences.data.registeredDeviceCount > 0;
    if (number === this.checks) this.state.change({ permission, registered, loading: false });
    return { permission, registered };
  };

  /** Success is what the check afterwards says. */
  enable = async (): Promise<EnableOutcome> => {
    this.state.change({ saving: true });
    const result = await enablePushNotifications().catch((thrown: unknown) =>
      thrownFailure(thrown, 'push_enable_failed'),
    );
    const check = await this.refresh();
    this.state.change({ saving: false });
    return result.ok ? { ok: isEnabled(check), error: null } : { ok: false, error: result.error };
  };

  /**
   * For the return to the app: a permission granted in the system settings meanwhile needs no further
   * tap, unless the user has declined. One that was there before says nothing.
   */
  catchUp = async (isDeclined: boolean): Promise<void> => {
    const { loading, saving, permission: before } = this.state.read();
    // The return from the system's own question belongs to the enabling that asked it.
    if (this.isCatchingUp || saving) return;
    this.isCatchingUp = true;
    const isNew =
      !loading && before !== 'granted' && (await getPushPermissionState()) === 'granted';
    if (isNew && !isDeclined) await enablePushNotifications().catch(() => undefined);
    await this.refresh();
    this.isCatchingUp = false;
  };
}
