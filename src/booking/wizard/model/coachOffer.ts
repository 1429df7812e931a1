import { BOARD_TYPES, type BoardType, type BookingInit } from '../../bookingTypes';
import { PAYMENT_CHANNELS, type PaymentChannel, readPaymentChannel } from '../../paymentTypes';

const SNOWBOARD: readonly BoardType[] = ['single_board'];
const SKI: readonly BoardType[] = ['double_board'];

export function bookableSportTypesOf(init: BookingInit | undefined): readonly BoardType[] {
  const taught = init?.coach.sportType;
  if (taught === 'single_board') return SNOWBOARD;
  return taught === 'double_board' ? SKI : BOARD_TYPES;
}

/** Returns the only option, or undefined if there is a choice, which is the learner's. */
export function onlyOne<Option>(options: readonly Option[]): Option | undefined {
  return options.length === 1 ? options[0] : undefined;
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
