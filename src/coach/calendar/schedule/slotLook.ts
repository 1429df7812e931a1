import type { AvailabilitySlot } from '../../coachAvailabilityApi';
import { type SlotStatus, statusOf } from '../slotRules';

/** Use `mark` for bars, borders and dots. Only `text` has enough contrast on `background`. */
export const STATUS_PALETTE = {
  booked: { background: '#E8F0FF', mark: '#2F6FED', text: '#194AA5' },
  awaiting: { background: '#FEF3C7', mark: '#F59E0B', text: '#92400E' },
  available: { background: '#E8F7F1', mark: '#14A06F', text: '#126B50' },
  closed: { background: '#F2F4F7', mark: '#98A2B3', text: '#475467' },
  blocked: { background: '#F2F4F7', mark: '#98A2B3', text: '#475467' },
} as const satisfies Record<SlotStatus, object>;

/** The shapes of the dots in the month. */
export const STATUS_SHAPES = {
  booked: 'disc',
  awaiting: 'square',
  available: 'ring',
  closed: 'dash',
  blocked: 'dash',
} as const;

/** The background of today's date and of the selected date. */
export const DATE_HIGHLIGHT = '#EEF4FF';

export const paletteOf = (slot: AvailabilitySlot) => STATUS_PALETTE[statusOf(slot)];

/** The props that every view needs to render slots and to handle presses on them. */
export interface SlotViewProps {
  zone: string;
  onPressSlot: (slot: AvailabilitySlot) => void;
}
