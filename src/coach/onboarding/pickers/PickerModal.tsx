import { type ReactNode, useMemo, useState } from 'react';
import { FlatList, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { IconDisc } from '@/ui/content/IconDisc';
import { SearchField } from '@/ui/controls/SearchField';
import { createStyles } from '@/ui/createStyles';
import { ActionBar } from '@/ui/layout/ActionBar';
import { KEYBOARD_SCROLLING } from '@/ui/lists/keyboardScrolling';

import { PageModal } from '../common/PageModal';
import { type PickerOption, PickerRow } from './PickerRow';

interface PickerListProps {
  searchPlaceholder: string;
  hint?: string | undefined;
  options: readonly PickerOption[];
  selected: readonly string[];
  /** True if the maximum number of options is selected. */
  full?: boolean | undefined;
  onPick: (value: string) => void;
}

interface PickerModalProps extends PickerListProps {
  visible: boolean;
  title: string;
  onClose: () => void;
  onBack?: (() => void) | undefined;
  footer?: ReactNode;
}

/**
 * A page with a long, searchable list of options. The search text resets when the page opens or its
 * title changes.
 */
export function PickerModal({
  visible,
  title,
  onClose,
  onBack,
  footer,
  ...list
}: PickerModalProps) {
  const { t } = useI18n();
  return (
    <PageModal
      closeLabel={t('common.cancel')}
      onBack={onBack}
      onClose={onClose}
      title={title}
      visible={visible}
    >
      <PickerList key={title} {...list} />
      {footer ? <ActionBar>{footer}</ActionBar> : null}
    </PageModal>
  );
}

function PickerList({ searchPlaceholder, hint, options, selected, full, onPick }: PickerListProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const [query, setQuery] = useState('');
  const found = useMemo(() => {
    const searched = query.trim().toLowerCase();
    return options.filter(({ searchText }) => searchText.includes(searched));
  }, [options, query]);
  return (
    <>
      <View style={styles.search}>
        <SearchField onChange={setQuery} placeholder={searchPlaceholder} value={query} />
        {hint ? (
          <AppText color="textSecondary" variant="caption">
            {hint}
          </AppText>
        ) : null}
      </View>
      <FlatList
        {...KEYBOARD_SCROLLING}
        contentContainerStyle={styles.rows}
        data={found}
        initialNumToRender={14}
        keyboardShouldPersistTaps="handled"
        keyExtractor={({ value }) => value}
        ListEmptyComponent={
          <View style={styles.empty}>
            <IconDisc icon="search" size={48} />
            <AppText color="textSecondary">{t('coachLaunch.noSearchResults')}</AppText>
          </View>
        }
        renderItem={({ item }) => {
          const isSelected = selected.includes(item.value);
          return (
            <PickerRow
              disabled={Boolean(full) && !isSelected}
              onPick={onPick}
              option={item}
              selected={isSelected}
            />
          );
        }}
      />
    </>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  search: { gap: spacing.space2, padding: spacing.space4, paddingBottom: spacing.space2 },
  rows: { gap: spacing.space2, padding: spacing.space4, paddingTop: spacing.space1 },
  empty: { alignItems: 'center', gap: spacing.space3, paddingVertical: spacing.space7 },
}));
