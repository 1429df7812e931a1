/*
 * Checks how `sendTimes` judges a deletion after the server refuses the save. Each case pairs the
 * calendar that the coach saw, with one slot from 9 to 12, with a newer one, and expects success
 * only if the seen time is really gone.
 */
import {
  type AvailabilityOperation,
  type AvailabilitySlot,
  type AvailabilitySnapshot,
  saveAvailabilityBatch,
} from '../coachAvailabilityApi';
import { sendTimes } from './sendTimes';

jest.mock('../coachAvailabilityApi');

const slot = (id: string, from: number, to: number): AvailabilitySlot => ({
  id,
  start_at: new Date(Date.UTC(2025, 2, 10, from)).toISOString(),
  end_at: new Date(Date.UTC(2025, 2, 10, to)).toISOString(),
  slot_type: 'available',
  linked_order_id: null,
  orderSummary: null,
});
const calendar = (version: number, ...slots: AvailabilitySlot[]): AvailabilitySnapshot => ({
  slots,
  version,
  timezone: 'UTC',
  summary: { availableHours30d: 0 },
});

const REMOVAL: AvailabilityOperation = { type: 'delete', id: 'seen' };
const { start_at: startAt, end_at: endAt } = slot('', 10, 13);

// The slot from 12 to 15 only touches the seen one at 12, which is no overlap. The one from 9 to
// 13 overlaps it under another id, so the time is still open. The one from 10 to 13 overlaps too,
// but matches the change's own create operation.
test.each<[string, AvailabilityOperation[], AvailabilitySlot[], boolean]>([
  ['is gone', [REMOVAL], [slot('other', 12, 15)], true],
  ['was made longer on another device', [REMOVAL], [slot('changed', 9, 13)], false],
  [
    'was replaced by this change',
    [REMOVAL, { type: 'create', startAt, endAt }],
    [slot('new', 10, 13)],
    true,
  ],
])(
  'a time that %s counts as removed only if it is no longer open',
  async (_, change, now, isSaved) => {
    // The save never succeeds here, so a successful result has to come from comparing the slots.
    const refusal = { ok: false, error: 'DRAFT_VERSION_CONFLICT', status: 409 } as const;
    jest.mocked(saveAvailabilityBatch).mockResolvedValue(refusal);
    const result = await sendTimes(change, {
      snapshot: () => calendar(1, slot('seen', 9, 12)),
      load: async () => calendar(2, ...now),
    });
    expect(result.ok).toBe(isSaved);
  },
);
