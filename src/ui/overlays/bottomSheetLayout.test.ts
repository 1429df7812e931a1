import { getBottomSheetLayout } from './bottomSheetLayout';

const layout = (width: number, height: number, room = {}) =>
  getBottomSheetLayout({ width, height, fontScale: 1, safeTop: 0, safeBottom: 0, ...room });

test.each([
  ['a small phone', 360, 640, 1, { compact: true, horizontalPadding: 16, stackFooter: true }],
  ['large text', 411, 891, 1.3, { compact: false, horizontalPadding: 24, stackFooter: false }],
  ['very large text', 411, 891, 1.5, { compact: false, horizontalPadding: 24, stackFooter: true }],
  ['a phone on its side', 891, 411, 1, { compact: true }],
  ['a wide low window', 900, 800, 1, { compact: true }],
  ['a square window', 500, 500, 1, { compact: false }],
])('%s', (_name, width, height, fontScale, expected) => {
  expect(layout(width, height, { fontScale })).toMatchObject(expected);
});

test('stays within the safe area, and has a minimum height in any window', () => {
  expect(layout(411, 891)).toMatchObject({
    topClearance: 8,
    bottomClearance: 20,
    maxHeight: 883,
  });
  expect(layout(411, 891, { safeTop: 40, safeBottom: 34 })).toMatchObject({
    topClearance: 40,
    bottomClearance: 34,
    maxHeight: 851,
  });
  expect(layout(411, 150).maxHeight).toBe(160);
});
