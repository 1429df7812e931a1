import type { Translate } from '@/i18n/I18nProvider';

import type { AvailabilitySlot } from '../../coachAvailability';
import { type SlotStatus, statusOf } from '../slotRules';

/** `mark` is for bars, borders and dots; only `text` can be read on `background`. */
export const STATUS_PALETTE = {
  booked: { background: '#E8F0FF', mark: '#2F6FED', text: '#194AA5' },
  available: { background: '#E8F7F1', mark: '#14A06F', text: '#126B50' },
  blocked: { background: '#F2F4F7', mark: '#98A2B3', text: '#475467' },
} as const satisfies Record<SlotStatus, object>;

/** Behind today's date and the selected one. */
export const DATE_HIGHLIGHT = '#EEF4FF';

export const STATUS_TEXTS = {
  booked: 'coachSchedule.booked',
  available: 'coachSchedule.available',
  blocked: 'coachSchedule.unavailable',
} as const;

export const paletteOf = (slot: AvailabilitySlot) => STATUS_PALETTE[statusOf(slot)];

/** The student's name, or else the status. */
export const statusLabel = (t: Translate, slot: AvailabilitySlot): string =>
  slot.orderSummary?.student_name ?? t(STATUS_TEXTS[statusOf(slot)]);

/** What every view needs to draw slots and hand a pressed one to the screen. */
export interface SlotDrawing {
  zone: string;
  onPressSlot: (slot: AvailabilitySlot) => void;
}
