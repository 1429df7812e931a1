import { act, fireEvent, screen } from '@testing-library/react-native';

import { renderWithProviders } from '@/testing/renderWithProviders';

import { type AvailabilitySlot, saveAvailabilityBatch } from '../../coachAvailabilityApi';
import { AvailabilityEditor } from './AvailabilityEditor';
import { EMPTY_DRAFT, withPressedDate } from './draft';
import { ManageTab } from './ManageTab';
import { type AvailabilityWrites, useAvailabilityWrites } from './useAvailabilityWrites';

jest.mock('../../coachAvailabilityApi');

const SLOTS = ['2025-03-10', '2025-03-11'].map((date): AvailabilitySlot => ({
  id: date,
  start_at: `${date}T00:00:00Z`,
  end_at: `${date}T03:00:00Z`,
  slot_type: 'available',
  linked_order_id: null,
  orderSummary: null,
}));

/** Opens the list of times. A write succeeds when `respond` is called. */
function openList() {
  jest.useFakeTimers({ now: Date.parse('2025-03-01T00:00:00Z') });
  let arrive = () => {};
  jest.mocked(saveAvailabilityBatch).mockReturnValue(
    new Promise((resolve) => {
      arrive = () => resolve({ ok: true, data: { changed: 1 } });
    }),
  );
  const editor = new AvailabilityEditor();
  jest.spyOn(editor, 'load').mockResolvedValue();
  let writes: AvailabilityWrites | undefined;
  function List() {
    writes = useAvailabilityWrites(editor);
    return (
      <ManageTab
        editor={editor}
        head={null}
        onRetry={undefined}
        openOrder={jest.fn()}
        slots={SLOTS}
        writes={writes}
      />
    );
  }
  renderWithProviders(<List />);
  return { editor, save: () => writes?.save(), respond: () => act(async () => arrive()) };
}

test.each([
  [[], { dates: [], tab: 'manage' }],
  [['2025-03-11'], { dates: ['2025-03-11'], tab: 'create' }],
])('dates that are chosen during a publish stay chosen: %j', async (chosen, expected) => {
  const { editor, save, respond } = openList();
  act(() => {
    editor.state.change({ draft: { ...EMPTY_DRAFT, dates: ['2025-03-10'] } });
    void save();
    for (const date of chosen) editor.changeDraft((draft) => withPressedDate(draft, date));
  });
  await respond();
  const { draft, tab } = editor.state.read();
  expect({ dates: draft.dates, tab }).toEqual(expected);
});

test.each([
  ['2025-03-10', undefined],
  ['2025-03-11', '2025-03-11'],
])('saving a slot closes its own editor, but not that of %s', async (next, open) => {
  const { editor, respond } = openList();
  const edit = (slotId: string) =>
    act(() => editor.state.change({ edit: { slotId, range: { start: '09:00', end: '12:00' } } }));
  edit('2025-03-10');
  fireEvent.press(screen.getByRole('button', { name: 'Save changes' }));
  edit(next);
  await respond();
  expect(editor.state.read().edit?.slotId).toBe(open);
});
