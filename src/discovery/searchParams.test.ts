/*
 * Checks how raw search input becomes valid parameters, and which error code comes with the
 * default search when it does not.
 */
import {
  normalizeCoachSearchParams as normalize,
  tryNormalizeCoachSearchParams,
} from './searchParams';

test('normalizes a search from a form or a link; normalizing it again changes nothing', () => {
  const params = normalize({ locale: 'en', q: ' Niseko ', riders: '2', cursor: 'YQ==\n' });
  // The text is trimmed, but the cursor keeps its line break, since it must go back as it was
  // received.
  expect(params).toMatchObject({ q: 'Niseko', riders: 2, pageSize: 10, cursor: 'YQ==\n' });
  expect(params.includeTopCertification).toBe(true);
  expect(normalize(params)).toEqual(params);
  // An empty page size is not the same as a missing one.
  expect(normalize({ locale: 'en', pageSize: '' }).pageSize).toBe(20);
});

test.each([
  [{ q: 'x'.repeat(81) }, 'invalid_search_query'],
  [{ dateStart: '2026-01-10' }, 'invalid_search_query'],
  [{ cursor: 'url-safe_base64' }, 'query_failed'],
  [{ cursor: 'A'.repeat(2049) }, 'query_failed'],
])('%j is replaced by the default search', (input, code) => {
  const { params, error } = tryNormalizeCoachSearchParams({ locale: 'zh-TW', ...input });
  expect(error?.code).toBe(code);
  // One invalid value discards the whole search; only the locale is kept.
  expect(params).toEqual(normalize({ locale: 'zh-TW' }));
});
