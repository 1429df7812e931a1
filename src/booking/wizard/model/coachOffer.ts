import type { BoardType, BookingInit } from '../../bookingTypes';
import { PAYMENT_CHANNELS, type PaymentChannel, readPaymentChannel } from '../../paymentTypes';

type BoardTypes = readonly [BoardType, ...BoardType[]];

const SNOWBOARD: BoardTypes = ['single_board'];
const SKI: BoardTypes = ['double_board'];
const BOTH: BoardTypes = ['single_board', 'double_board'];

export function bookableSportTypesOf(init: BookingInit | undefined): BoardTypes {
  const taught = init?.coach.sportType;
  if (taught === 'single_board') return SNOWBOARD;
  return taught === 'double_board' ? SKI : BOTH;
}

export function resortOf(init: BookingInit | undefined, resortId: string) {
  return init?.coachResorts.find(({ id }) => id === resortId);
}

/** Returns the server's payment channels that the app supports, in the server's order. */
export function offeredChannels(init: BookingInit | undefined): readonly PaymentChannel[] {
  if (!init) return [];
  const { channels } = init.payment;
  if (channels.length === 0) return PAYMENT_CHANNELS;
  return channels.flatMap((channel) => readPaymentChannel(channel) ?? []);
}
