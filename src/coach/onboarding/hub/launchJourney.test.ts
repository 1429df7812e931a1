/*
 * Checks the hub's progress, next step and task list for different gates. Each case builds a
 * bootstrap through the real reader, so its handling of incomplete data is covered too, and
 * compares English texts rather than translation keys.
 */
import { inEnglish } from '@/testing/testTexts';

import { readLaunchBootstrap } from '../../launchBootstrapApi';
import { journeyPercent, launchTasks, nextLaunchStep } from './launchJourney';
import { describeTask } from './setupTask';

/**
 * These five items become four rows, because profile and resort share the first one.
 */
const KEYS = ['approval', 'availability', 'pricing', 'resort', 'profile'];

/**
 * `done` is searched as text, which works because no key is contained in another. `more` comes
 * last and replaces whole fields, so `featureFlags: {}` removes the onboarding flag.
 */
const bootstrapFor = (gate: string, done: string, more = {}) =>
  readLaunchBootstrap({
    gate,
    readiness: { items: KEYS.map((key) => ({ key, complete: done.includes(key) })) },
    featureFlags: { onboarding: true },
    ...more,
  });

// A draft at 40 counts for a third and gives 13, while one at 140 does not lift "pending" above
// 67. An approved coach reaches 100 with times still missing, yet gets a next step.
test.each([
  ['wizard', '', {}, 0, 'Start coach onboarding'],
  ['wizard', '', { draftSummary: { percent: 40 } }, 13, 'Continue onboarding'],
  ['rejected', '', { featureFlags: {} }, 0, undefined],
  [
    'pending',
    'profile resort',
    { draftSummary: { percent: 140 } },
    67,
    'Continue: set lesson pricing',
  ],
  ['pending', 'profile resort pricing availability', {}, 67, undefined],
  ['approved', 'approval profile', {}, 50, 'Continue: complete your public profile'],
  ['approved', 'approval profile resort pricing', {}, 100, 'Continue: add available times'],
  ['approved', '', { readiness: null }, 0, 'Continue booking setup'],
  ['banned', '', {}, 0, undefined],
])('the gate "%s" with "%s" done and %j is at %d%%', (gate, done, more, percent, label) => {
  const bootstrap = bootstrapFor(gate, done, more);
  const step = nextLaunchStep(bootstrap);
  expect([journeyPercent(bootstrap), step && inEnglish(step.label)]).toEqual([percent, label]);
});

// The badges stand in display order: profile, pricing, availability, approval. Pricing without a
// resort is done but locked.
test.each([
  ['wizard', '', {}, 'To do | Locked (locked) | Locked (locked) | Not submitted'],
  ['pending', 'resort', {}, 'In progress | To do | Locked (locked) | In review'],
  ['rejected', 'profile pricing', {}, 'In progress | Done (locked) | To do | Needs changes'],
  [
    'approved',
    'approval profile resort',
    { certificationReviewPending: true },
    'Done | To do | Locked (locked) | Update under review',
  ],
])('lists the tasks for the gate "%s" with "%s" done', (gate, done, more, badges) => {
  const bootstrap = bootstrapFor(gate, done, more);
  const tasks = launchTasks(bootstrap).map((task) => describeTask(bootstrap, task));
  const shown = tasks.map(({ badge, locked }) => inEnglish(badge) + (locked ? ' (locked)' : ''));
  expect(shown.join(' | ')).toBe(badges);
});

test('does not list or suggest an unknown task', () => {
  const items = [{ key: 'insurance' }, { key: null }, { key: 'pricing' }];
  const bootstrap = bootstrapFor('approved', '', { readiness: { items } });
  expect(launchTasks(bootstrap)).toEqual([{ key: 'pricing', complete: false }]);
  expect(nextLaunchStep(bootstrap)?.page).toBe('openPricing');
});
