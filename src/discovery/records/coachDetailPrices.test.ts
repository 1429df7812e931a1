/*
 * Checks which of a coach's resorts a search is taken to ask for, with resort names in English and
 * in Chinese.
 */
import type { CoachSearchRouteParams } from '@/navigation/routes';

import { readSupportedResorts, searchedResorts } from './coachDetailPrices';

const inEnglish = readSupportedResorts([
  { id: 'kiroro', name: 'Kiroro' },
  { id: 'niseko', name: 'Niseko United' },
  { id: 'hanazono', name: 'Niseko Hanazono' },
]);
const inChinese = readSupportedResorts([
  { id: 'kiroro', name: '喜乐乐' },
  { id: 'niseko', name: '二世谷' },
]);

// Ids win over the keyword if at least one matches. "furano" matches no resort, so the keyword
// "Kiroro" decides, while "Niseko" is part of two names and finds both.
test.each<[CoachSearchRouteParams, string[]]>([
  [{}, []],
  [{ q: 'kiroro ' }, ['kiroro']],
  [{ query: 'Niseko' }, ['niseko', 'hanazono']],
  [{ q: 'Niseko', resortIds: ['niseko'] }, ['niseko']],
  [{ q: 'Ben Whitaker' }, []],
  [{ q: 'Kiroro', resortIds: ['furano'] }, ['kiroro']],
])('the search %j asks for the resorts %j', (search, ids) => {
  expect(searchedResorts(inEnglish, search, 'en').map(({ id }) => id)).toEqual(ids);
});

test("a featured destination finds the resort by its name in the app's language", () => {
  expect(searchedResorts(inChinese, { q: 'Niseko' }, 'zh-CN')).toEqual([inChinese[1]]);
});
