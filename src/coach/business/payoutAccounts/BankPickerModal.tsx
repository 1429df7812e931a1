/*
 * Shows a bottom sheet in which the user picks one bank from a searchable list, or leaves the list
 * to enter a bank by hand. The query is held here and filters `items` on each render, while the
 * selection belongs to the parent and changes only through `onSelect`. The sheet is always
 * `visible`, so the parent shows it by mounting this component and hides it by unmounting it.
 */
import { useEffect, useRef, useState } from 'react';
import { FlatList, useWindowDimensions, View } from 'react-native';

import { searchBanks } from '@/domain/bankSearch';
import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/controls/AppButton';
import type { TextField } from '@/ui/controls/AppTextInput';
import { OptionRow } from '@/ui/controls/OptionRow';
import { SearchField } from '@/ui/controls/SearchField';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { EmptyState } from '@/ui/states/EmptyState';
import { Skeleton } from '@/ui/states/Skeleton';
import { useTheme } from '@/ui/theme';

import { NotLoaded } from '../common/NotLoaded';
import type { PayoutBankOption } from '../records/payoutAccountRecords';

/** While a modal is opening, focusing an input does not show the keyboard. */
const OPENING_MS = 300;

interface BankPickerModalProps {
  /** Undefined until they have loaded. */
  items: readonly PayoutBankOption[] | undefined;
  /** Set when the banks could not be loaded. */
  onRetry: (() => Promise<void>) | undefined;
  /**
   * Compared with the code of each bank. A code that matches none simply leaves every row
   * inactive.
   */
  selectedCode: string;
  onSelect: (bank: PayoutBankOption) => void;
  onManual: () => void;
  onClose: () => void;
}

/** The banks of one country, searchable in all their languages. */
export function BankPickerModal(props: BankPickerModalProps) {
  const { items, onRetry, selectedCode, onSelect, onManual, onClose } = props;
  const { t } = useI18n();
  const { radius } = useTheme();
  const styles = useStyles();
  const { height } = useWindowDimensions();
  const [query, setQuery] = useState('');
  // Banks that have not loaded count as an empty list, so the `FlatList` falls back to its
  // `ListEmptyComponent`.
  const banks = searchBanks(items ?? [], query);
  const search = useRef<TextField>(null);
  useEffect(() => {
    // Focus waits until the opening is over. The cleanup cancels the timer when the sheet is
    // closed sooner.
    const timer = setTimeout(() => search.current?.focus(), OPENING_MS);
    return () => clearTimeout(timer);
  }, []);

  // An empty list has two meanings. With `items` present, the query matched nothing or the country
  // has no banks; without them, three placeholder rows stand in. The list puts `NotLoaded` before
  // both, but only while `items` is undefined, so banks that did load are not hidden by a retry
  // button.
  const emptyMessage = items ? (
    <EmptyState
      icon="search-outline"
      description={t('coachWallet.noBankResultsBody')}
      title={t('coachWallet.noBankResults')}
    />
  ) : (
    <View style={styles.rows}>
      {[1, 2, 3].map((row) => (
        <Skeleton key={row} height={58} radius={radius.lg} />
      ))}
    </View>
  );

  return (
    <BottomSheet
      closeButton
      closeLabel={t('common.close')}
      footer={
        <AppButton label={t('coachWallet.useManualBank')} onPress={onManual} variant="secondary" />
      }
      maxHeightShare={0.88}
      onClose={onClose}
      scroll={false}
      subtitle={t('coachWallet.bankSearchHint')}
      title={t('coachWallet.chooseBank')}
      visible
    >
      <SearchField
        ref={search}
        onChange={setQuery}
        placeholder={t('coachWallet.bankSearchPlaceholder')}
        style={styles.search}
        value={query}
      />
      <FlatList
        ListEmptyComponent={onRetry && !items ? <NotLoaded onRetry={onRetry} /> : emptyMessage}
        aria-label={t('coachWallet.chooseBank')}
        contentContainerStyle={styles.rows}
        data={banks}
        keyExtractor={({ code }) => code}
        keyboardShouldPersistTaps="handled"
        renderItem={({ item: bank }) => (
          <OptionRow
            active={bank.code === selectedCode}
            description={bank.code}
            label={bank.name}
            onPress={() => onSelect(bank)}
          />
        )}
        role="radiogroup"
        // Uses the maximum height, so that the sheet does not resize while the user types.
        style={{ height }}
      />
    </BottomSheet>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  search: { marginTop: spacing.space1, marginBottom: spacing.space3 },
  rows: { gap: spacing.space2 },
}));
