/*
 * Shows a sheet in which the filters of a search are edited on a private copy, and hands that copy
 * to the caller when the user applies it. The sections send partial changes to one edit callback,
 * which merges them into the copy. The copy is also turned into search parameters, to load a live
 * count for the apply button. While no live count is there, the button uses the count passed in,
 * or a plain label if that is unknown too.
 */
import { useCallback, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { useRecord } from '@/navigation/useRecord';
import { delay } from '@/runtime/network/abortSignals';
import type { LoadResult } from '@/runtime/RecordLoader';
import { AppButton } from '@/ui/controls/AppButton';
import type { BottomSheetHandle } from '@/ui/layout/useFieldAboveKeyboard';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { theme } from '@/ui/theme';

import { mobileSearchCoaches } from '../api/coachSearchApi';
import type { SearchResort } from '../api/searchResorts';
import { isDefaultStyles } from '../common/teachingStyles';
import { type FiltersDraft, filtersDraftToParams } from './filtersDraft';
import { LessonFitSection } from './LessonFitSection';
import type { PriceBucket } from './priceBuckets';
import { TripSection } from './TripSection';
import { TrustSection } from './TrustSection';

/**
 * Milliseconds between the start of a count and its request. The abort signal is handed to this
 * wait as well as to the request.
 */
const PAUSE_MS = 250;

interface SearchFiltersPanelProps {
  visible: boolean;
  /** The current filters, of which the panel edits a copy. */
  draft: FiltersDraft;
  resorts: readonly SearchResort[];
  priceBuckets: readonly PriceBucket[];
  /** The number of coaches that match the current filters; undefined until it is known. */
  resultCount: number | undefined;
  onApply: (draft: FiltersDraft) => void;
  /**
   * Gets no draft: the panel does not reset its own copy, so the caller decides what clearing
   * does.
   */
  onClear: () => void;
  onClose: () => void;
}

/** All filters of a search. Changes take effect only when the user applies them. */
export function SearchFiltersPanel({ visible, ...content }: SearchFiltersPanelProps) {
  // The content is mounted only while visible, so its state starts from the current filters at
  // each opening, and edits that were not applied are lost on closing.
  return visible ? <SearchFiltersPanelContent {...content} /> : null;
}

function SearchFiltersPanelContent({
  draft: applied,
  resorts,
  priceBuckets,
  resultCount,
  onApply,
  onClear,
  onClose,
}: Omit<SearchFiltersPanelProps, 'visible'>) {
  const { locale, t } = useI18n();
  const sheet = useRef<BottomSheetHandle>(null);
  // The prop is read only on mounting; a later change of it does not overwrite the user's edits.
  const [draft, setDraft] = useState(applied);
  // True while the styles are the untouched defaults and no keyword was applied.
  const [hasDefaultStyles, setHasDefaultStyles] = useState(
    !applied.q && isDefaultStyles(applied.teachingStyleCodes),
  );
  const edit = useCallback(
    (changes: Partial<FiltersDraft>) => {
      // A keyword should not be narrowed by styles the user never chose. Typing "N" while the
      // defaults hold therefore also sets the styles to an empty list.
      const needsAnyStyle = hasDefaultStyles && Boolean(changes.q);
      const edited = { ...changes, ...(needsAnyStyle && { teachingStyleCodes: [] }) };
      // An empty list is truthy, so both a typed keyword and a style edit end the defaults.
      // Emptying the keyword later does not bring them back.
      if (edited.teachingStyleCodes) setHasDefaultStyles(false);
      // Merging into the latest state keeps edits made in quick succession, and spares the
      // callback a dependency on the draft.
      setDraft((latest) => ({ ...latest, ...edited }));
    },
    [hasDefaultStyles],
  );
  // Typing changes only these two fields, so memoized sections that get the rest can skip
  // rendering.
  const { q: _q, resortIds: _resortIds, ...otherFilters } = draft;
  const count = useLiveCount(draft, resultCount);
  return (
    <BottomSheet
      ref={sheet}
      closeButton
      closeLabel={t('common.close')}
      footer={
        <View style={styles.footer}>
          <AppButton label={t('search.clearFilters')} onPress={onClear} variant="secondary" />
          <AppButton
            label={
              count === undefined
                ? t('search.viewResults')
                : textForCount(t, locale, 'search.viewCoachCount', { count })
            }
            onPress={() => onApply(draft)}
            style={styles.apply}
          />
        </View>
      }
      footerDirection="row"
      maxHeightShare={0.92}
      onClose={onClose}
      subtitle={t('search.filtersSubtitle')}
      title={t('search.filtersTitle')}
      visible
    >
      <TripSection draft={draft} onEdit={edit} priceBuckets={priceBuckets} resorts={resorts} />
      <LessonFitSection
        {...otherFilters}
        hasDefaultStyles={hasDefaultStyles}
        onEdit={edit}
        sheet={sheet}
      />
      <TrustSection {...otherFilters} onEdit={edit} />
    </BottomSheet>
  );
}

/** Returns how many coaches match the edited filters, or the last known number. */
function useLiveCount(draft: FiltersDraft, initial: number | undefined): number | undefined {
  const { locale } = useI18n();
  const load = useCallback(
    async (signal: AbortSignal): Promise<LoadResult<number, unknown>> => {
      try {
        await delay(PAUSE_MS, signal);
        // Only the total is used, so the smallest page will do.
        const search = { ...filtersDraftToParams(draft), locale, pageSize: 1 };
        const count = { ...search, includeTopCertification: false };
        const { total, error } = await mobileSearchCoaches(count, signal);
        // An invalid search is a valid result here: it matches nobody.
        const hasTotal = !error || error.code === 'invalid_search_query';
        return hasTotal ? { ok: true, data: total } : { ok: false, error };
      } catch (error) {
        return { ok: false, error };
      }
    },
    [draft, locale],
  );
  // Zero is a known count and is kept; only a missing one falls back to the initial number.
  return useRecord('search:filters-count', load, { once: true }).data ?? initial;
}

const styles = StyleSheet.create({
  footer: { flexDirection: 'row', gap: theme.spacing.space3 },
  // This button has the longer label.
  apply: { flex: 1 },
});
