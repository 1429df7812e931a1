/*
 * Renders the filters for keyword, dates, price and riders, and reports each change as a partial
 * draft through onEdit. The keyword and the chosen resorts depend on each other, so they are
 * edited together here. The remaining choices sit in a memoized component that does not get the
 * keyword or the resorts, which keeps typing cheap. The only state held here is whether the
 * calendar is open; the filters themselves belong to the parent.
 */
import { memo, useState } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Chip } from '@/ui/controls/Chip';
import { FieldButton } from '@/ui/controls/FieldButton';
import { createStyles } from '@/ui/createStyles';

import type { SearchResort } from '../api/searchResorts';
import { CalendarRangeModal } from '../common/CalendarRangeModal';
import { rangeText } from '../common/dateRange';
import { KeywordField } from '../common/KeywordField';
import { SEARCH_RIDERS } from '../searchParams';
import { FilterChips } from './FilterChips';
import { FilterField } from './FilterField';
import { FilterSection, type FilterFieldsProps, type OtherFiltersProps } from './FilterSection';
import type { PriceBucket } from './priceBuckets';
import { PriceRangeSelector } from './PriceRangeSelector';

interface TripSectionProps extends FilterFieldsProps {
  resorts: readonly SearchResort[];
  priceBuckets: readonly PriceBucket[];
}

/** The filters for place, dates, price and number of riders. */
export function TripSection({ draft, onEdit, resorts, priceBuckets }: TripSectionProps) {
  const { t } = useI18n();
  // Without these two fields, the props of the memoized choices stay equal while the user types,
  // provided that onEdit is stable.
  const { q: _q, resortIds: _resortIds, ...choices } = draft;
  // Choosing a suggestion writes its label as the keyword, and limits the search to its id only if
  // it is a resort. Typing drops that limit, since the text may no longer name the resort: after
  // "Niseko" with one resort id, one more letter leaves the new text and no ids. Without known
  // resorts, there are neither suggestions nor chips.
  return (
    <FilterSection>
      <FilterField label={t('search.keywordLabel')}>
        <KeywordField
          onChoose={({ type, id, label }) =>
            onEdit({ q: label, resortIds: type === 'resort' ? [id] : [] })
          }
          onEdit={(q) => onEdit({ q, resortIds: [] })}
          suggests={resorts.length > 0}
          value={draft.q}
        >
          {resorts.length > 0 ? (
            <ChosenResorts draft={draft} onEdit={onEdit} resorts={resorts} />
          ) : null}
        </KeywordField>
      </FilterField>
      <TripChoices {...choices} onEdit={onEdit} priceBuckets={priceBuckets} />
    </FilterSection>
  );
}

interface TripChoicesProps extends OtherFiltersProps {
  priceBuckets: readonly PriceBucket[];
}

/**
 * The props are spread into single values instead of one object, because memo compares them one by
 * one and a new object would differ at every render.
 */
const TripChoices = memo(function TripChoices({
  onEdit,
  priceBuckets,
  ...choices
}: TripChoicesProps) {
  const { locale, t } = useI18n();
  const [choosingDates, setChoosingDates] = useState(false);
  const { dateStart, dateEnd, riders } = choices;
  const closeCalendar = () => setChoosingDates(false);
  // Sends both days in one edit and then closes the calendar. Clearing takes the same path with
  // two empty texts, which stand for open dates.
  const setDates = (start: string, end: string) => {
    onEdit({ dateStart: start, dateEnd: end });
    closeCalendar();
  };
  // The date button falls back to its "any" text unless both days are set. The price selector's
  // changes go to onEdit unaltered, so they must already be partial drafts.
  return (
    <>
      <FilterField label={t('search.dateLabel')}>
        <FieldButton
          icon="calendar-outline"
          label={t('search.calendarHint')}
          onPress={() => setChoosingDates(true)}
          value={rangeText(locale, dateStart, dateEnd) ?? t('search.dateAny')}
        />
        <CalendarRangeModal
          initialEnd={dateEnd}
          initialStart={dateStart}
          onApply={setDates}
          onClear={() => setDates('', '')}
          onClose={closeCalendar}
          visible={choosingDates}
        />
      </FilterField>
      <FilterField label={t('search.priceLabel')}>
        <PriceRangeSelector
          buckets={priceBuckets}
          onChange={onEdit}
          range={choices}
          riders={riders}
        />
      </FilterField>
      <FilterChips
        isActive={(count) => count === riders}
        label={t('search.ridersLabel')}
        onPress={(count) => onEdit({ riders: count })}
        options={SEARCH_RIDERS.map((count) => ({ value: count, label: `${count}` }))}
      />
    </>
  );
});

type ChosenResortsProps = Omit<TripSectionProps, 'priceBuckets'>;

/** The resorts to which the search is limited. Pressing one removes it. */
function ChosenResorts({ draft, onEdit, resorts }: ChosenResortsProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const { q, resortIds } = draft;
  // Follows the order of the known resorts, not the order of choosing. An id without a known
  // resort gets no chip, and if none is known the hint appears instead.
  const chosen = resorts.filter(({ id }) => resortIds.includes(id));
  if (chosen.length === 0) {
    return (
      <AppText color="textSecondary" variant="caption">
        {t('search.keywordResortHint')}
      </AppText>
    );
  }
  // Removing a resort also empties the keyword if it is exactly that resort's name, as it is after
  // choosing a suggestion with that label. Any other keyword stays.
  return (
    <View style={styles.chosen}>
      {chosen.map(({ id, name }) => (
        <Chip
          key={id}
          active
          label={name}
          onPress={() =>
            onEdit({ resortIds: resortIds.filter((other) => other !== id), q: q === name ? '' : q })
          }
          role="checkbox"
        />
      ))}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  chosen: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
}));
