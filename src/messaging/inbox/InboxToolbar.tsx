/*
 * Lets the user search and filter the inbox. The typed text and the open sheet are kept here,
 * while the chosen filter and the submitted search belong to the parent, which receives them
 * through the two callbacks.
 */
import { useState } from 'react';

import { normalizeSearch } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { ListSearchToolbar } from '@/ui/controls/ListSearchToolbar';
import { SingleSelectFilterSheet } from '@/ui/overlays/SingleSelectFilterSheet';

import { THREAD_FILTERS, type ThreadFilter } from '../messageTypes';

interface InboxToolbarProps {
  filter: ThreadFilter;
  onFilter: (filter: ThreadFilter) => void;
  /** Called when a search is submitted, not while the user is typing. */
  onSearch: (query: string) => void;
}

export function InboxToolbar({ filter, onFilter, onSearch }: InboxToolbarProps) {
  const { t } = useI18n();
  const [typed, setTyped] = useState('');
  const [isChoosing, setChoosing] = useState(false);
  // The key is built from the value, so a new filter also needs a text under `messages.filters`.
  const labelOf = (value: ThreadFilter) => t(`messages.filters.${value}`);
  return (
    <>
      <ListSearchToolbar
        activeFilterCount={filter === 'all' ? 0 : 1}
        clearLabel={t('messages.clearSearch')}
        filterLabel={labelOf(filter)}
        onChangeText={setTyped}
        onClear={() => {
          // Emptying the field alone would leave the submitted search in force, so the parent is
          // told as well.
          setTyped('');
          onSearch('');
        }}
        onEndEditing={() => {
          // Leaving a field that is empty or holds only spaces ends the search. Other text that
          // was not submitted changes nothing.
          if (!typed.trim()) onSearch('');
        }}
        onFilterPress={() => setChoosing(true)}
        onSubmitEditing={() => onSearch(normalizeSearch(typed))}
        placeholder={t('messages.search')}
        value={typed}
      />
      <SingleSelectFilterSheet
        closeLabel={t('common.close')}
        onClose={() => setChoosing(false)}
        onSelect={onFilter}
        options={THREAD_FILTERS.map((value) => ({ value, label: labelOf(value) }))}
        selectedValue={filter}
        title={t('messages.filterTitle')}
        visible={isChoosing}
      />
    </>
  );
}
