import type { Device } from '../device/Device';

/** A phone without the push service, whose user has not allowed notifications. */
export function notifications(device: Device) {
  const permission = async () => ({ status: 'denied', granted: false, canAskAgain: true });
  device.expoModule('ExpoNotificationPermissionsModule', () => ({
    getPermissionsAsync: permission,
    requestPermissionsAsync: async () => device.cover(permission),
  }));
  device.expoModule('ExpoNotificationChannelManager', () => ({
    setNotificationChannelAsync: async (id: string, channel: object) => ({ id, ...channel }),
  }));
  device.expoModule('ExpoPushTokenManager', () => ({
    async getDevicePushTokenAsync() {
      throw new Error('SERVICE_NOT_AVAILABLE');
    },
  }));
  device.expoModule('NotificationsServerRegistrationModule', () => ({
    getRegistrationInfoAsync: async () => null,
  }));
  device.expoModule('ExpoNotificationsEmitter', () => ({
    getLastNotificationResponse: () => null,
    clearLastNotificationResponse: () => undefined,
  }));
  device.expoModule('ExpoNotificationPresenter', () => ({
    dismissAllNotificationsAsync: async () => undefined,
  }));
  device.expoModule('ExpoBadgeModule', () => ({ setBadgeCountAsync: async () => true }));
}
