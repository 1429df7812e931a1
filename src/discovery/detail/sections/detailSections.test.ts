import {
  coachDetailSectionKeys,
  resolveCoachDetailActiveSection,
  sectionOffsets,
} from './detailSections';

const sections = coachDetailSectionKeys(true);
const heights = new Map([
  ['overview', 300],
  ['teaching', 200],
  ['credentials', 100],
  ['reviews', 400],
]);
const offsets = sectionOffsets(sections, heights, 500, 10);

test('computes the offsets of sections whose heights are known', () => {
  expect(offsets).toEqual({ overview: 500, teaching: 810, credentials: 1020, reviews: 1130 });
  const without = sectionOffsets(coachDetailSectionKeys(false), heights, 500, 10);
  expect(without).toEqual({ overview: 500, teaching: 810, reviews: 1020 });
  expect(sectionOffsets(sections, new Map([['overview', 300]]), 500, 10)).toEqual({
    overview: 500,
  });
});

test.each([
  [-50, 'overview'],
  [741, 'overview'],
  [742, 'teaching'],
  [952, 'credentials'],
  [5000, 'reviews'],
])('at scroll offset %d, the active section is %s', (scrollY, section) => {
  const place = { scrollY, activationOffset: 68, sections, offsets };
  expect(resolveCoachDetailActiveSection(place)).toBe(section);
});
