import { fetchNotificationPreferences } from '@/accountApi/notificationPreferencesApi';
import { ObservableState } from '@/runtime/ObservableState';

import { thrownFailure } from '../push/authenticatedPushApi';
import { enablePushNotifications } from '../push/enablePush';
import { getPushPermissionState, type PushPermissionState } from '../push/pushPermission';

interface PushCheck {
  permission: PushPermissionState;
  /** Push is enabled on the server, and the server knows a device to send it to. */
  registered: boolean;
}

interface EnableOutcome {
  ok: boolean;
  /** Null if no step has failed, even if the check afterwards did not confirm the result. */
  error: string | null;
}

export function isEnabled({ permission, registered }: PushCheck): boolean {
  return permission === 'granted' && registered;
}

/**
 * The state of push notifications for the signed-in user on this device, as one screen knows it.
 */
export class PushOptIn {
  readonly state = new ObservableState<PushCheck & { loading: boolean; saving: boolean }>({
    permission: 'undetermined',
    registered: false,
    loading: true,
    saving: false,
  });
  private checks = 0;
  private isCatchingUp = false;

  readonly refresh = async (): Promise<PushCheck> => {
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

  /** Succeeds only if the check afterwards confirms it. */
  readonly enable = async (): Promise<EnableOutcome> => {
    this.state.change({ saving: true });
    const result = await enablePushNotifications().catch((thrown: unknown) =>
      thrownFailure(thrown, 'push_enable_failed'),
    );
    const check = await this.refresh();
    this.state.change({ saving: false });
    return result.ok ? { ok: isEnabled(check), error: null } : { ok: false, error: result.error };
  };

  /**
   * Called on the return to the app. Enables push if the permission was granted in the system
   * settings meanwhile, unless the user has declined. A permission that existed before changes
   * nothing.
   */
  readonly catchUp = async (isDeclined: boolean): Promise<void> => {
    const { loading, saving, permission: before } = this.state.read();
    // While `enable` runs, the app returns from the system's permission dialog, which needs no
    // check here.
    if (this.isCatchingUp || saving) return;
    this.isCatchingUp = true;
    const isNew =
      !loading && before !== 'granted' && (await getPushPermissionState()) === 'granted';
    if (isNew && !isDeclined) await enablePushNotifications().catch(() => undefined);
    await this.refresh();
    this.isCatchingUp = false;
  };
}
