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

import { NotLoaded } from '../parts/NotLoaded';
import type { PayoutBankOption } from '../records/payoutAccountRecords';

/** A window that is still opening takes the focus for itself, and brings up no keyboard. */
const OPENING_MS = 300;

interface BankPickerModalProps {
  /** Undefined until they are loaded. */
  items: readonly PayoutBankOption[] | undefined;
  /** Given when they could not be loaded. */
  onRetry: (() => Promise<void>) | undefined;
  selectedCode: string;
  onSelect: (bank: PayoutBankOption) => void;
  onManual: () => void;
  onClose: () => void;
}

/** The banks of one country, to be searched in any of their languages. */
export function BankPickerModal(props: BankPickerModalProps) {
  const { items, onRetry, selectedCode, onSelect, onManual, onClose } = props;
  const { t } = useI18n();
  const { radius } = useTheme();
  const styles = useStyles();
  const { height } = useWindowDimensions();
  const [query, setQuery] = useState('');
  const banks = searchBanks(items ?? [], query);
  const search = useRef<TextField>(null);
  useEffect(() => {
    const timer = setTimeout(() => search.current?.focus(), OPENING_MS);
    return () => clearTimeout(timer);
  }, []);

  const nothing = items ? (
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
        ListEmptyComponent={onRetry && !items ? <NotLoaded onRetry={onRetry} /> : nothing}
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
        // As high as the sheet allows, so that it does not jump with each letter.
        style={{ height }}
      />
    </BottomSheet>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  search: { marginTop: spacing.space1, marginBottom: spacing.space3 },
  rows: { gap: spacing.space2 },
}));
