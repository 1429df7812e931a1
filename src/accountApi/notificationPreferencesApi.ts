import { countOf, type Fields } from '@/domain/fields';

import { callAccountRecord } from './callAccountApi';

interface NotificationPreferences {
  pushEnabled: boolean;
  registeredDeviceCount: number;
  marketingEmail: boolean;
}

const PATH = '/api/mobile/account/notification-preferences';

function readPreferences(data: Fields): NotificationPreferences {
  return {
    pushEnabled: data.pushEnabled === true,
    registeredDeviceCount: countOf(data.registeredDeviceCount),
    marketingEmail: data.marketingEmail === true,
  };
}

export function fetchNotificationPreferences() {
  return callAccountRecord(readPreferences, PATH);
}

/** Saves the consent to marketing e-mail; the server carries out each idempotency key once. */
export function saveNotificationPreferences(changes: {
  marketingEmail: boolean;
  locale: string;
  idempotencyKey: string;
}) {
  return callAccountRecord(readPreferences, PATH, { method: 'PATCH', body: changes });
}
