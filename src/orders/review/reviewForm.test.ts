/*
 * Checks the conversions of the review form and the cleaning up of stored drafts. The draft tests
 * use the key-value store directly to see what is left on the device.
 */
import { keyValueStore } from '@/platform/keyValueStore';

import { ReviewDraftStore } from './ReviewDraftStore';
import { changeScore, EMPTY_REVIEW, formOfDraft, formOfReview, submissionOf } from './reviewForm';

/**
 * Must match the prefix and order ID that `ReviewDraftStore` uses, or the checks for null would
 * pass without testing anything.
 */
const KEY = 'review-draft:order';

// The last test installs fake timers, which would otherwise stay on.
afterEach(() => jest.useRealTimers());

test('halves the scores of a saved review, and doubles them for saving', () => {
  // Half of 7 is 3.5, which rounds to 4 stars. The unlisted key `later_one` goes from 2 to 1 and
  // back to 2.
  const form = formOfReview({
    overallScore: 7,
    dimensionScores: { safety: 7, later_one: 2 },
    tags: ['late'],
    content: '   ',
    canEdit: true,
    editDeadlineAt: '',
    coachReply: null,
  });
  expect(form).toMatchObject({ score: 4, detailsExpanded: true });
  // `toEqual` ignores undefined properties, so the blank content may be left out here.
  expect(submissionOf(form, 4, 'zh-TW')).toEqual({
    overallScore: 8,
    language: 'zh-TW',
    dimensionScores: { safety: 8, later_one: 2 },
    tags: ['late'],
  });
});

// The text '4.5' becomes 5 stars, 9 is limited to 5, and 0 is raised to 1.
test.each([
  [
    { score: '4.5', dimensions: { safety: 9, other: 3 } },
    { score: 5, dimensions: { safety: 5 } },
  ],
  [{ score: 0, tags: 'late', content: 7 }, { score: 1 }],
  [{ score: 'good', dimensions: [3] }, {}],
  [null, {}],
])('removes invalid values from the draft %j', (stored, form) => {
  expect(formOfDraft(stored)).toEqual({ ...EMPTY_REVIEW, ...form });
});

test('changing the score keeps only the tags that apply to it', () => {
  const form = { ...EMPTY_REVIEW, score: 4, tags: ['punctual'] };
  expect([5, 3].map((score) => changeScore(form, score).tags)).toEqual([['punctual'], []]);
});

test('removes an unreadable draft', async () => {
  await keyValueStore.setItem(KEY, '{');
  expect(await new ReviewDraftStore('order', 'mia').read()).toEqual(EMPTY_REVIEW);
  expect(await keyValueStore.getItem(KEY)).toBeNull();
});

test('removing a draft cancels a pending write, and never fails', async () => {
  jest.useFakeTimers();
  jest.spyOn(keyValueStore, 'removeItem').mockRejectedValueOnce(new Error('No room'));
  const drafts = new ReviewDraftStore('order', 'mia');
  drafts.save(EMPTY_REVIEW);
  await drafts.remove();
  // With the pending draft already taken by `remove`, this has nothing to write.
  drafts.flush();
  await jest.runAllTimersAsync();
  expect(await keyValueStore.getItem(KEY)).toBeNull();
});
