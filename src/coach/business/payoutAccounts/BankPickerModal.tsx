import { useState } from 'react';
import { FlatList, useWindowDimensions, View } from 'react-native';

import { searchBanks } from '@/domain/bankSearch';
import { useI18n } from '@/i18n/I18nProvider';
import { Icon } from '@/ui/content/Icon';
import { AppButton } from '@/ui/controls/AppButton';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { IconButton } from '@/ui/controls/IconButton';
import { OptionRow } from '@/ui/controls/OptionRow';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { EmptyState } from '@/ui/states/EmptyState';
import { Skeleton } from '@/ui/states/Skeleton';
import { useTheme } from '@/ui/theme';

import type { PayoutBankOption } from '../records/payoutAccountRecords';

interface BankPickerModalProps {
  /** Undefined while they load. */
  items: readonly PayoutBankOption[] | undefined;
  selectedCode: string;
  onSelect: (bank: PayoutBankOption) => void;
  onManual: () => void;
  onClose: () => void;
}

/** The banks of one country, to be searched in any of their languages. */
export function BankPickerModal(props: BankPickerModalProps) {
  const { items, selectedCode, onSelect, onManual, onClose } = props;
  const { t } = useI18n();
  const { colors, radius } = useTheme();
  const styles = useStyles();
  const { height } = useWindowDimensions();
  const [query, setQuery] = useState('');
  const banks = searchBanks(items ?? [], query);

  const nothing = items ? (
    <EmptyState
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
      <AppTextInput
        aria-label={t('coachWallet.bankSearchPlaceholder')}
        autoCapitalize="none"
        autoCorrect={false}
        autoFocus
        leading={<Icon color={colors.textSecondary} name="search" />}
        onChangeText={setQuery}
        placeholder={t('coachWallet.bankSearchPlaceholder')}
        style={styles.search}
        trailing={
          query ? (
            <IconButton
              color={colors.textSecondary}
              icon="close-circle"
              label={t('booking.clearSearch')}
              onPress={() => setQuery('')}
            />
          ) : null
        }
        value={query}
      />
      <FlatList
        ListEmptyComponent={nothing}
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
