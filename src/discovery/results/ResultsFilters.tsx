/*
 * Supplies the filters panel with the resorts for the locale and with price ranges built from a
 * sample of coaches. Both are loaded through useRecord, and the other panel props pass straight
 * through. Until the sample contains coaches, the ranges are built from the results already in the
 * list.
 */
import { useCallback, useMemo } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useRecord } from '@/navigation/useRecord';
import type { LoadResult } from '@/runtime/RecordLoader';

import { mobileSearchCoaches } from '../api/coachSearchApi';
import type { SearchResort } from '../api/searchResorts';
import { fetchSearchResorts } from '../api/searchResorts';
import type { CoachSearchItem } from '../coachTypes';
import type { FiltersDraft } from '../filters/filtersDraft';
import { buildDynamicPriceBuckets } from '../filters/priceBuckets';
import { SearchFiltersPanel } from '../filters/SearchFiltersPanel';
import { type CoachSearchInput, DEFAULT_SEARCH_SORT } from '../searchParams';
import type { CoachSearchState } from './useCoachSearch';

const SAMPLE_SIZE = 50;
/**
 * One shared array keeps the default for the resorts the same object between renders.
 */
const NO_RESORTS: SearchResort[] = [];
const NO_SAMPLE = { ok: true, data: [] } as const;

interface ResultsFiltersProps {
  visible: boolean;
  input: CoachSearchInput;
  search: CoachSearchState;
  draft: FiltersDraft;
  onApply: (draft: FiltersDraft) => void;
  onClear: () => void;
  onClose: () => void;
}

/** Loads the resorts and the price ranges for the filters panel. */
export function ResultsFilters({ input, search, ...panel }: ResultsFiltersProps) {
  const { locale } = useI18n();
  const { visible } = panel;
  const loadResorts = useCallback(() => fetchSearchResorts(locale), [locale]);
  const { data: resorts = NO_RESORTS } = useRecord('search:resorts', loadResorts, { once: true });

  // While the panel is hidden, the loader answers with an empty sample and sends no request.
  const loadSample = useCallback(
    async () => (visible ? fetchPriceSample(input) : NO_SAMPLE),
    [visible, input],
  );
  const { data: sample = [] } = useRecord('search:price-sample', loadSample, { once: true });
  const { items, params, total } = search;
  const priceBuckets = useMemo(
    () => buildDynamicPriceBuckets(sample.length > 0 ? sample : items, params.riders),
    [sample, items, params.riders],
  );
  return (
    <SearchFiltersPanel
      {...panel}
      priceBuckets={priceBuckets}
      resorts={resorts}
      resultCount={total}
    />
  );
}

/**
 * The overrides come after the spread of input, so they win: the sample has the default sort
 * whatever the reader chose, and 50 coaches are asked for. A reported error becomes a failed
 * result that still carries the error.
 */
async function fetchPriceSample(
  input: CoachSearchInput,
): Promise<LoadResult<readonly CoachSearchItem[], unknown>> {
  const { items, error } = await mobileSearchCoaches({
    ...input,
    sort: DEFAULT_SEARCH_SORT,
    pageSize: SAMPLE_SIZE,
    includeTopCertification: false,
  });
  return error ? { ok: false, error } : { ok: true, data: items };
}
