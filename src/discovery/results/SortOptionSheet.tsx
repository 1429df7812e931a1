/*
 * Offers the sort orders in the sequence of SEARCH_SORTS and reports the choice through onSelect.
 * It holds no state of its own: the parent owns the selected value and the visibility, so a choice
 * shows once new props arrive.
 */
import type { CoachSearchSort } from '@/domain/coachSearch';
import { useI18n } from '@/i18n/I18nProvider';
import { SingleSelectFilterSheet } from '@/ui/overlays/SingleSelectFilterSheet';

import { sortText } from '../common/searchTexts';
import { SEARCH_SORTS } from '../searchParams';

interface SortOptionSheetProps {
  visible: boolean;
  value: CoachSearchSort;
  onSelect: (sort: CoachSearchSort) => void;
  onClose: () => void;
}

export function SortOptionSheet({ visible, value, onSelect, onClose }: SortOptionSheetProps) {
  const { t } = useI18n();
  return (
    <SingleSelectFilterSheet
      closeLabel={t('common.close')}
      onClose={onClose}
      onSelect={onSelect}
      options={SEARCH_SORTS.map((sort) => ({ value: sort, label: sortText(t, sort) }))}
      selectedValue={value}
      title={t('search.sortTitle')}
      visible={visible}
    />
  );
}
