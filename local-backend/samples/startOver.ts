import type { DataSetName } from '../core/state';
import type { Backend } from '../family';
import { playBusyYears } from './busyYears';
import { playSampleConversations } from './conversations';
import { playSampleNotifications } from './notifications';
import { playSampleOrders } from './orders';
import { playSampleWallets } from './wallets';

/** What the sample accounts have done. It goes through the rules, so all records agree. */
const HISTORIES: ((backend: Backend) => void)[] = [
  playSampleOrders,
  playSampleNotifications,
  playSampleConversations,
  playSampleWallets,
];

/** Forgets everything and begins with a data set, whose dates count from `now`. */
export function startOver(backend: Backend, name: DataSetName, now?: number): void {
  backend.state.reset(name, now);
  if (name === 'empty') return;
  const histories = name === 'busy' ? [playBusyYears, ...HISTORIES] : HISTORIES;
  backend.outbox.muted(() => histories.forEach((play) => play(backend)));
}
