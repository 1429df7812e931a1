import { useRef, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import type { TextField } from '@/ui/controls/AppTextInput';
import { ListSearchToolbar } from '@/ui/controls/ListSearchToolbar';
import { SingleSelectFilterSheet } from '@/ui/overlays/SingleSelectFilterSheet';

import type { OrderListState } from './useOrderList';

const TEST_IDS = {
  student: { inputTestID: 'orders-search-input', clearTestID: 'orders-clear-search' },
  coach: { inputTestID: 'coach-orders-search-input' },
};

/** Stores the typed text locally, so that typing does not re-render the list. */
export function OrderSearchBar({ list }: { list: OrderListState }) {
  const { t } = useI18n();
  const field = useRef<TextField>(null);
  const [filtering, setFiltering] = useState(false);
  const scope = list.searchScope;
  const [typed, setTyped] = useState({ scope, text: '' });
  if (typed.scope !== scope) setTyped({ scope, text: '' });
  const setText = (text: string) => setTyped({ scope, text });

  return (
    <>
      <ListSearchToolbar
        {...TEST_IDS[list.view]}
        activeFilterCount={list.lessonType ? 1 : 0}
        clearHint={t('orders.list.clearSearchHint')}
        clearLabel={t('orders.list.clearSearch')}
        filterLabel={t('orders.list.filter')}
        inputRef={field}
        onChangeText={setText}
        onClear={() => {
          setText('');
          list.submitSearch('');
          field.current?.focus();
        }}
        onEndEditing={() => list.leaveSearch(typed.text)}
        onFilterPress={() => setFiltering(true)}
        onSubmitEditing={() => list.submitSearch(typed.text)}
        placeholder={t('orders.list.searchPlaceholder')}
        value={typed.text}
      />
      <SingleSelectFilterSheet
        closeLabel={t('common.close')}
        onClose={() => setFiltering(false)}
        onSelect={(type) => list.selectLessonType(type === 'all' ? undefined : type)}
        options={
          [
            { value: 'all', label: t('orders.list.filterAll') },
            { value: 'private', label: t('orders.list.filterPrivate') },
            { value: 'group', label: t('orders.list.filterGroup') },
          ] as const
        }
        selectedValue={list.lessonType ?? 'all'}
        title={t('orders.list.filterLessonType')}
        visible={filtering}
      />
    </>
  );
}
