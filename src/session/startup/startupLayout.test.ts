import { getStartupLayout } from './startupLayout';

test.each([
  // width, height, font scale, compact, landscape hidden, padding
  [360, 640, 1, false, false, 24],
  [360, 639, 1, true, false, 24],
  [360, 499, 1, true, true, 24],
  [800, 700, 1, true, false, 24],
  [390, 844, 1.6, true, true, 24],
  [349, 844, 1, false, false, 16],
])('fits %i x %i at font scale %d', (width, height, fontScale, compact, hideLandscape, padding) => {
  expect(getStartupLayout(width, height, fontScale)).toEqual({
    compact,
    hideLandscape,
    logoMarkSize: compact ? 132 : 156,
    horizontalPadding: padding,
  });
});
