import type { Backend } from '../backendContext';
import type { DataSetName } from '../core/State';
import { addBusyYears } from './busyYears';
import { addSampleConversations } from './conversations';
import { addSampleNotifications } from './notifications';
import { addSampleOrders } from './orders';
import { addSampleWallets } from './wallets';

/**
 * Adds the history of the sample accounts. It is created by the same rules as real requests, so
 * that all records are consistent.
 */
const HISTORIES: ((backend: Backend) => void)[] = [
  addSampleOrders,
  addSampleNotifications,
  addSampleConversations,
  addSampleWallets,
];

/** Replaces all data with a data set. Its dates are relative to `now`. */
export function loadDataSet(backend: Backend, name: DataSetName, now?: number): void {
  backend.state.reset(name, now);
  if (name === 'empty') return;
  const histories = name === 'busy' ? [addBusyYears, ...HISTORIES] : HISTORIES;
  backend.outbox.muted(() => histories.forEach((play) => play(backend)));
}
