import { text } from '../../core/json';
import { refusal } from '../../core/refusal';
import { marketingConsents } from '../../data/marketingConsents';
import { pushConsents, pushDevices } from '../../data/pushDevices';
import type { Family } from '../../family';
import { sentRecord, signedIn } from '../../hosted/call';
import { tokensOf } from '../../rules/pushes';
import { answer } from '../answers';

const ROOT = '/api/mobile/account';

function setConsent(consents: Set<string>, accountId: string, isGiven: boolean): void {
  if (isGiven) consents.add(accountId);
  else consents.delete(accountId);
}

/** An account's push devices and notification settings. */
export const pushSettings: Family = ({ web, state }) => {
  web.post(`${ROOT}/push-devices`, async (call) => {
    const { id: accountId } = signedIn(call);
    const sent = await sentRecord(call);
    const [installationId, token] = [text(sent.installationId), text(sent.pushToken)];
    if (!installationId || !token || sent.platform !== 'android') {
      throw refusal(400, 'INVALID_DEVICE');
    }
    const devices = pushDevices(state);
    // If the app was reinstalled, the device has a new installation id. Remove the old entry, or
    // its previous user would keep getting pushes on it.
    for (const [id, device] of devices) if (device.token === token) devices.delete(id);
    devices.set(installationId, { accountId, token });
    return answer();
  });

  web.delete(`${ROOT}/push-devices`, async (call) => {
    const { id } = signedIn(call);
    const installationId = text((await sentRecord(call)).installationId);
    if (!installationId) throw refusal(400, 'INVALID_DEVICE');
    const devices = pushDevices(state);
    if (devices.get(installationId)?.accountId === id) devices.delete(installationId);
    return answer();
  });

  const preferences = (id: string) =>
    answer({
      pushEnabled: pushConsents(state).has(id),
      registeredDeviceCount: tokensOf(state, id).length,
      marketingEmail: marketingConsents(state).has(id),
    });

  web.get(`${ROOT}/notification-preferences`, (call) => preferences(signedIn(call).id));

  web.patch(`${ROOT}/notification-preferences`, async (call) => {
    const { id } = signedIn(call);
    const { pushEnabled, marketingEmail, idempotencyKey } = await sentRecord(call);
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
