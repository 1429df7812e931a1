import { useCallback, useMemo } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useNewestAnswer } from '@/runtime/useNewestAnswer';

import type { CoachSearchItem } from '../coachTypes';
import type { FiltersDraft } from '../filters/filtersDraft';
import { buildDynamicPriceBuckets } from '../filters/priceBuckets';
import { SearchFiltersPanel } from '../filters/SearchFiltersPanel';
import { type CoachSearchInput, DEFAULT_SEARCH_SORT } from '../searchParams';
import { mobileSearchCoaches } from '../services/coachSearchService';
import type { SearchResort } from '../services/searchResorts';
import { fetchSearchResorts } from '../services/searchResorts';
import type { CoachSearchState } from './useCoachSearch';

const SAMPLE_SIZE = 50;
const NO_RESORTS: SearchResort[] = [];
const NO_COACHES: CoachSearchItem[] = [];

interface ResultsFiltersProps {
  visible: boolean;
  input: CoachSearchInput;
  search: CoachSearchState;
  draft: FiltersDraft;
  onApply: (draft: FiltersDraft) => void;
  onClear: () => void;
  onClose: () => void;
}

/** The filters panel, with the resorts to choose from and price ranges that divide the results. */
export function ResultsFilters({ input, search, ...panel }: ResultsFiltersProps) {
  const { locale } = useI18n();
  const { visible } = panel;
  const askResorts = useCallback(() => fetchSearchResorts(locale), [locale]);
  const resorts = useNewestAnswer(askResorts, NO_RESORTS);

  const askSample = useMemo(
    () => (visible ? () => fetchPriceSample(input) : undefined),
    [visible, input],
  );
  const sample = useNewestAnswer(askSample, NO_COACHES);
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

async function fetchPriceSample(input: CoachSearchInput): Promise<CoachSearchItem[]> {
  const { items } = await mobileSearchCoaches({
    ...input,
    sort: DEFAULT_SEARCH_SORT,
    pageSize: SAMPLE_SIZE,
    includeTopCertification: false,
  });
  return items;
}
