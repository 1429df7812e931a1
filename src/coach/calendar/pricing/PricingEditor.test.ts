/*
 * Checks the price calculations, the input parsing and the course of loads and saves in
 * PricingEditor. The API module is mocked, so the tests decide what each fetch and save returns. A
 * typical test opens an editor on one bootstrap, edits or saves, then serves another bootstrap to
 * stand for a change made elsewhere. The results are read from the state of the editor and from
 * the reported outcome.
 */
import { VERSION_CONFLICT } from '../../callCoachApi';
import { fetchPricing, type PricingBootstrap, savePricing } from '../../coachPricingApi';
import { readCoachResortItems } from '../../coachResort';
import { canSave, isEdited, isLocked, PricingEditor } from './PricingEditor';
import { calculatePricingEstimate, pricingSuggestions } from './pricingEstimate';
import { pricingFaults, steppedAmount, storedInputs, typedAmount } from './pricingInputs';

// Jest moves this call above the imports, so fetchPricing and savePricing are mocks from the
// start.
jest.mock('../../coachPricingApi');

const bounds = { minJpy: 3000, maxJpy: 12_000, baselineJpy: 5000 };
const policy = { private: bounds, group: bounds, commissionPercent: 15, currency: 'JPY' };

/**
 * Without a price, current is an empty list, which stands for a coach who has not published one.
 * The resort has a country code, so the form is not locked.
 */
function bootstrap(price: number | undefined, version = 1): PricingBootstrap {
  const rest = { group_price_jpy: null, min_group_size: 2, max_group_size: 4, effective_at: null };
  return {
    current: price ? [{ private_price_jpy: price, ...rest }] : [],
    policy,
    resorts: readCoachResortItems([{ resorts: { country_code: 'JP' } }]),
    level: 'level_1',
    levelSource: 'approved',
    version,
  };
}

/**
 * The answer holds for each later fetch until serve is called again.
 */
const serve = (data: PricingBootstrap) =>
  jest.mocked(fetchPricing).mockResolvedValue({ ok: true, data });

/**
 * The reset must come before serve, or it would remove the answer. It also clears the call counts
 * of earlier tests. The price is returned as a function, so that it reads the state at the time of
 * the check.
 */
async function opened(data: PricingBootstrap) {
  jest.resetAllMocks();
  const [editor, report] = [new PricingEditor(), jest.fn()];
  serve(data);
  await editor.load();
  return { editor, report, price: () => editor.state.read().shown.privatePrice };
}

// 15 per cent of 5050 is 757.5, which rounds to 758. A commission above 100 takes the whole price,
// a negative one takes nothing, and a price that is not a number gives 0.
test.each([
  [5050, 15, 758],
  [5050, 120, 5050],
  [5050, -3, 0],
  [NaN, 15, 0],
])('for a price of %d and a commission of %d per cent, the fee is %d', (price, percent, fee) => {
  const estimate = calculatePricingEstimate(price, percent);
  expect(estimate).toMatchObject({ fee, coachReceives: estimate.studentPays - fee });
});

// The midpoint of 3000 and 8100 is 5550, but the suggestion is 5600. Equal bounds give one price,
// and 20 to 90 gives only the bounds.
test.each([
  [3000, 8100, [3000, 5600, 8100]],
  [3050, 3050, [3050]],
  [20, 90, [20, 90]],
])('with a minimum of %i and a maximum of %i, suggests %j', (min, max, prices) => {
  expect(pricingSuggestions(min, max)).toEqual(prices);
});

test('limits amounts to eight digits and steps to the bounds, and checks group prices only if groups are enabled', () => {
  // A separator before three digits is dropped as grouping, and one before fewer digits is kept as
  // a decimal point. Full-width digits become plain ones.
  const typed = ['12a3456789', '12,000', '12.000', '9,5', '95.50', '９５０0'].map(typedAmount);
  expect(typed).toEqual(['12345678', '12000', '12000', '9.5', '95.50', '9500']);
  expect(steppedAmount('', 1, 3000, 12_000)).toBe('3000');
  expect(steppedAmount('95.50', 1, 50, 210)).toBe('196');
  // The private price lies exactly on the maximum and is accepted. The minimum size of 5 exceeds
  // the maximum of 4, which becomes a fault only once groups are enabled.
  const inputs = { ...storedInputs(bootstrap(12_000)), groupPrice: '1', minGroupSize: '5' };
  expect(Object.values(pricingFaults(inputs, policy))).toEqual([false, false, false]);
  const withGroup = pricingFaults({ ...inputs, groupEnabled: true }, policy);
  expect(withGroup).toEqual({ privatePrice: false, groupPrice: true, groupSize: true });
});

test('a coach without a price can publish the suggested one, which does not count as an unsaved edit', async () => {
  const { editor, report } = await opened(bootstrap(undefined));
  expect([canSave(editor.state.read()), isEdited(editor.state.read())]).toEqual([true, false]);
  jest.mocked(savePricing).mockResolvedValue({ ok: true, data: { effectiveAt: null } });
  await editor.save(report);
  expect(canSave(editor.state.read())).toBe(false);
  expect(isLocked({ ...bootstrap(4000), resorts: [] })).toBe(true);
});

test('ignores input during a save, and keeps later input when the prices reload', async () => {
  const { editor, report, price } = await opened(bootstrap(4000));
  jest.mocked(savePricing).mockResolvedValue({ ok: true, data: { effectiveAt: null } });
  editor.change({ privatePrice: '6000' });
  // The first call sets saving before it waits for anything, so the second call returns at once
  // and the change to 7000 is dropped.
  const saves = [editor.save(report), editor.save(report)];
  editor.change({ privatePrice: '7000' });
  await Promise.all(saves);
  expect(savePricing).toHaveBeenCalledTimes(1);
  expect(price()).toBe('6000');

  // The edit is made while the reload is still waiting. The record must take version 2 without
  // replacing the typed 8000.
  serve(bootstrap(6000, 2));
  const reload = editor.load();
  editor.change({ privatePrice: '8000' });
  await reload;
  expect([price(), editor.record.read().data?.version, isEdited(editor.state.read())]).toEqual([
    '8000',
    2,
    true,
  ]);
});

test('after a save, a price that was changed elsewhere and back is not an edit of this form', async () => {
  const { editor, report, price } = await opened(bootstrap(4000));
  jest.mocked(savePricing).mockResolvedValue({ ok: true, data: { effectiveAt: null } });
  editor.change({ privatePrice: '6000' });
  await editor.save(report);
  // The form has no edits after the save, so it must follow to 5000 and then to 6000, even though
  // 6000 is the price it sent itself.
  for (const newest of [5000, 6000]) {
    serve(bootstrap(newest));
    await editor.load();
    expect([price(), isEdited(editor.state.read())]).toEqual([`${newest}`, false]);
  }
});

// The first save meets a conflict and the editor reloads. A new group size leaves the edited price
// alone, so the save is sent again. A price of 7000 clashes with the edit to 6000, so nothing more
// is sent.
test.each([
  ['another field', { min_group_size: 3 }, 'pricingSaved', 2],
  ['the same field', { private_price_jpy: 7000 }, 'policyChangedPreserved', 1],
])('saving after the price changed elsewhere in %s', async (_where, theirs, outcome, saves) => {
  const { editor, report } = await opened(bootstrap(4000));
  editor.change({ privatePrice: '6000' });
  const conflict = { ok: false, error: VERSION_CONFLICT, status: 409 } as const;
  jest.mocked(savePricing).mockResolvedValueOnce(conflict);
  jest.mocked(savePricing).mockResolvedValue({ ok: true, data: { effectiveAt: null } });
  const newest = bootstrap(4000, 2);
  serve({ ...newest, current: newest.current.map((price) => ({ ...price, ...theirs })) });
  await editor.save(report);
  expect(report).toHaveBeenCalledWith(outcome);
  expect(savePricing).toHaveBeenCalledTimes(saves);
  expect(editor.state.read().shown).toMatchObject({ privatePrice: '6000' });
});
