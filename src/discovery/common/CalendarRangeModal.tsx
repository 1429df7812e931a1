import { useDeferredValue, useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { moveFocusTo } from '@/platform/attention';
import { AppButton } from '@/ui/controls/AppButton';
import { BottomSheet } from '@/ui/overlays/BottomSheet';

import { CalendarMonthBlock } from './CalendarMonthBlock';
import { monthsFrom, withDate } from './dateRange';

/** The months that are rendered at once; the others follow when the sheet is open. */
const FIRST_MONTHS = 3;

interface CalendarRangeModalProps {
  visible: boolean;
  initialStart: string;
  initialEnd: string;
  /** Called with both dates. Here and in the other callbacks, the caller must close the sheet. */
  onApply: (start: string, end: string) => void;
  onClear: () => void;
  onClose: () => void;
}

/** Lets the user select the dates of a trip. Each time it opens, it starts with the given dates. */
export function CalendarRangeModal({ visible, ...content }: CalendarRangeModalProps) {
  return visible ? <CalendarRangeModalContent {...content} /> : null;
}

function CalendarRangeModalContent({
  initialStart,
  initialEnd,
  onApply,
  onClear,
  onClose,
}: Omit<CalendarRangeModalProps, 'visible'>) {
  const { t } = useI18n();
  const [months] = useState(() => monthsFrom(new Date()));
  const rendered = useDeferredValue(months.length, FIRST_MONTHS);
  const [initial] = useState({ start: initialStart, end: initialEnd });
  const [range, setRange] = useState(initial);
  const { start, end } = range;
  const apply = useRef<View>(null);
  // With a keyboard or a screen reader, all other days of the year would come first.
  useEffect(() => {
    if (range !== initial && range.end && apply.current) moveFocusTo(apply.current);
  }, [range, initial]);
  return (
    <BottomSheet
      closeButton
      closeLabel={t('common.close')}
      footer={
        <>
          <AppButton label={t('search.clearFilters')} onPress={onClear} variant="secondary" />
          <AppButton
            ref={apply}
            disabled={!start || !end}
            label={t('search.applyFilters')}
            onPress={() => onApply(start, end)}
          />
        </>
      }
      footerDirection="row"
      maxHeightShare={0.9}
      onClose={onClose}
      subtitle={start && end ? `${start} - ${end}` : t('search.calendarHint')}
      title={t('search.calendarTitle')}
      visible
    >
      {months.slice(0, rendered).map((month) => (
        <CalendarMonthBlock
          key={month.title}
          month={month}
          onChoose={(date) => setRange(withDate(range, date))}
          range={range}
        />
      ))}
    </BottomSheet>
  );
}
