/*
 * Tests the pricing rules and the editor that loads and saves them, with the API module mocked.
 * The pure functions are checked with tables of numbers. The editor tests start from a loaded
 * editor, then arrange the answers of the next requests and look at the state that results. The
 * last test depends on the order of its steps, because it types once during a save and once during
 * the reload.
 */
import { fetchPricing, type PricingBootstrap, savePricing } from '../../coachPricing';
import { readCoachResortItems } from '../../coachResort';
import { createPricingEditor, isDirty } from './pricingEditor';
import { calculatePricingEstimate, pricingSuggestions } from './pricingEstimate';
import { pricingFaults, steppedAmount, storedInputs, typedAmount } from './pricingInputs';

jest.mock('../../coachPricing');

/**
 * The private and the group price share these bounds, and a coach without a price is offered 5000.
 */
const bounds = { minJpy: 3000, maxJpy: 12_000, baselineJpy: 5000 };
const policy = { private: bounds, group: bounds, commissionPercent: 15, currency: 'JPY' };

/**
 * Without a price the list of current prices is empty, which is how a coach who has never
 * published looks. The group price is null, so groups start disabled.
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

const serve = (data: PricingBootstrap) =>
  jest.mocked(fetchPricing).mockResolvedValue({ ok: true, data });

/**
 * Resetting the mocks first drops the answers and call counts of earlier editors. A test must
 * therefore arrange its own answers after this call, not before it.
 */
async function opened(data: PricingBootstrap) {
  jest.resetAllMocks();
  const [editor, tell] = [createPricingEditor(), jest.fn()];
  serve(data);
  await editor.loadPricingEditor(tell);
  return { ...editor, tell, price: () => editor.state.read().inputs.privatePrice };
}

// 15 per cent of 5050 is 757.5, which rounds up to 758. A percentage above 100 counts as 100, a
// negative fee becomes 0, and a price that is not a number counts as 0.
test.each([
  [5050, 15, 758],
  [5050, 120, 5050],
  [5050, -3, 0],
  [NaN, 15, 0],
])('of %d at %d per cent the fee is %d', (price, percent, fee) => {
  const estimate = calculatePricingEstimate(price, percent);
  expect(estimate).toMatchObject({ fee, coachReceives: estimate.studentPays - fee });
});

// The midpoint is rounded to hundreds: 3000 and 8100 give 55.5 hundreds, so 5600. For 3050 and
// 3050 it would be 3100, and for 20 and 90 it would be 100; both lie outside the bounds and are
// dropped.
test.each([
  [3000, 8100, [3000, 5600, 8100]],
  [3050, 3050, [3050]],
  [20, 90, [20, 90]],
])('between %i and %i these prices are suggested: %j', (min, max, prices) => {
  expect(pricingSuggestions(min, max)).toEqual(prices);
});

test('amounts take eight digits and step within their bounds; a group counts only while it is on', () => {
  expect(typedAmount('12a3,456789')).toBe('12345678');
  // Empty text counts as 0, one step makes it 100, and the lower bound lifts that to 3000.
  expect(steppedAmount('', 1, 3000, 12_000)).toBe('3000');
  // Both group values are wrong on purpose: the price is below 3000, and the smallest group of 5
  // exceeds the largest of 4. They only become faults once groups are enabled.
  const inputs = { ...storedInputs(bootstrap(12_000)), groupPrice: '1', minGroupSize: '5' };
  expect(Object.values(pricingFaults(inputs, policy))).toEqual([false, false, false]);
  const withGroup = pricingFaults({ ...inputs, groupEnabled: true }, policy);
  expect(withGroup).toEqual({ privatePrice: false, groupPrice: true, groupSize: true });
});

test('a coach without a price can publish the offered one; one without a resort is locked', async () => {
  expect(isDirty((await opened(bootstrap(undefined))).state.read())).toBe(true);
  const locked = await opened({ ...bootstrap(4000), resorts: [] });
  expect(locked.state.read()).toMatchObject({ locked: true, bootstrap: undefined });
});

test('a first price counts as saved before it has been loaded again', async () => {
  const { save, tell, state } = await opened(bootstrap(undefined));
  jest.mocked(savePricing).mockResolvedValue({ ok: true, data: { effectiveAt: null } });
  // This promise never settles, so the expectation below can't be met by a later load.
  jest.mocked(fetchPricing).mockReturnValue(new Promise(() => {}));
  await save(tell);
  expect(isDirty(state.read())).toBe(false);
});

test('nothing is typed during a save, and the reload after it keeps what is typed then', async () => {
  const { change, save, tell, price, state } = await opened(bootstrap(4000));
  jest.mocked(savePricing).mockResolvedValue({ ok: true, data: { effectiveAt: null } });
  // Holds the answer to the reload back until the test has typed something else.
  let answerReload = () => {};
  const reload = new Promise<void>((resolve) => (answerReload = resolve));
  jest
    .mocked(fetchPricing)
    .mockReturnValue(reload.then(() => ({ ok: true, data: bootstrap(6000, 2) })));

  change({ privatePrice: '6000' });
  // Both calls start before either is awaited. The first marks the editor as saving at once, so
  // the second returns without a request.
  const saves = [save(tell), save(tell)];
  change({ privatePrice: '7000' });
  await Promise.all(saves);
  expect(savePricing).toHaveBeenCalledTimes(1);
  expect(price()).toBe('6000');

  // The save is over, so this input is accepted although the reload is still open.
  change({ privatePrice: '8000' });
  answerReload();
  // Waits for the next change of the state, which the answered reload causes.
  await new Promise<void>((resolve) => state.subscribe(resolve));
  expect([price(), state.read().bootstrap?.version, isDirty(state.read())]).toEqual([
    '8000',
    2,
    true,
  ]);
});
