/*
 * Registers and removes the devices that can receive pushes, and reads and changes an account's
 * consents. Devices are stored by installation id with their account and token, while the consents
 * are sets of account ids. The two are independent: registering a device gives no consent, and
 * withdrawing consent removes no device. Reading and changing the settings answer with the same
 * view, so a client sees the stored result of its change.
 */
import type { AddRoutes } from '../../backendContext';
import { text } from '../../core/json';
import { refusal } from '../../core/Refusal';
import { marketingConsents } from '../../data/marketingConsents';
import { pushConsents, pushDevices } from '../../data/pushDevices';
import { jsonBody, requireAccount } from '../../hosted/call';
import { tokensOf } from '../../rules/pushes';
import { respond } from '../responses';

const ROOT = '/api/mobile/account';

/**
 * The account's presence in the set is the consent, so giving or withdrawing it twice has the same
 * result as doing so once.
 */
function setConsent(consents: Set<string>, accountId: string, isGiven: boolean): void {
  if (isGiven) consents.add(accountId);
  else consents.delete(accountId);
}

/** An account's push devices and notification settings. */
export const pushSettings: AddRoutes = ({ web, state }) => {
  web.post(`${ROOT}/push-devices`, async (call) => {
    const { id: accountId } = requireAccount(call);
    const sent = await jsonBody(call);
    const [installationId, token] = [text(sent.installationId), text(sent.pushToken)];
    if (!installationId || !token || sent.platform !== 'android') {
      throw refusal(400, 'INVALID_DEVICE');
    }
    const devices = pushDevices(state);
    // If the app was reinstalled, the device has a new installation id. Remove the old entry, or
    // its previous user would keep getting pushes on it.
    for (const [id, device] of devices) if (device.token === token) devices.delete(id);
    // The installation id is the key, so registering it again from another account replaces the
    // owner. A device never belongs to two accounts at once.
    devices.set(installationId, { accountId, token });
    return respond();
  });

  web.delete(`${ROOT}/push-devices`, async (call) => {
    const { id } = requireAccount(call);
    const installationId = text((await jsonBody(call)).installationId);
    if (!installationId) throw refusal(400, 'INVALID_DEVICE');
    const devices = pushDevices(state);
    // An unknown installation, or one that now belongs to another account, is left alone and the
    // call still succeeds. A late sign-out therefore can't remove the next user's device.
    if (devices.get(installationId)?.accountId === id) devices.delete(installationId);
    return respond();
  });

  const preferences = (id: string) =>
    respond({
      pushEnabled: pushConsents(state).has(id),
      registeredDeviceCount: tokensOf(state, id).length,
      marketingEmail: marketingConsents(state).has(id),
    });

  web.get(`${ROOT}/notification-preferences`, (call) => preferences(requireAccount(call).id));

  web.patch(`${ROOT}/notification-preferences`, async (call) => {
    const { id } = requireAccount(call);
    const { pushEnabled, marketingEmail, idempotencyKey } = await jsonBody(call);
    // One request changes one setting: if pushEnabled is a boolean, marketingEmail is not looked
    // at. A marketing change also needs an idempotency key.
    if (typeof pushEnabled === 'boolean') {
      setConsent(pushConsents(state), id, pushEnabled);
    } else if (typeof marketingEmail === 'boolean' && idempotencyKey) {
      setConsent(marketingConsents(state), id, marketingEmail);
    } else {
      throw refusal(400, 'INVALID_PREFERENCES');
    }
    return preferences(id);
  });
};
