import { randomUUID } from 'node:crypto';

import type { Device } from '../device/Device';

export function crypto(device: Device) {
  device.expoModule('ExpoCrypto', () => ({ randomUUID: () => randomUUID() }));
}
