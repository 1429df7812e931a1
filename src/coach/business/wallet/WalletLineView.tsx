/*
 * Draws one line of the wallet's list: a month heading, a ledger entry, a withdrawal folded from
 * its ledger entries, or a withdrawal request. The kind of the line's content picks the row. Each
 * line draws its own piece of a card, so that lines rendered separately by the list look like one
 * bordered block.
 */
import { memo } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors } from '@/ui/theme';

import type { MoneyUnit } from '../records/walletRecords';
import { FoldedWithdrawalRow } from './FoldedWithdrawalRow';
import { StandardLedgerRow } from './StandardLedgerRow';
import type { WalletLine } from './walletLines';
import type { WithdrawalDetail } from './walletRules';
import { WithdrawalRow } from './WithdrawalRow';

interface WalletLineViewProps {
  line: WalletLine;
  unit: MoneyUnit;
  onOpen: (detail: WithdrawalDetail) => void;
}

/**
 * Memoized, so the parent must pass a unit and an onOpen whose identity is stable. A new object or
 * function on every render would redraw each visible line.
 */
export const WalletLineView = memo(function WalletLineView({
  line: { content, isFirst, isLast },
  unit,
  onOpen,
}: WalletLineViewProps) {
  const styles = useStyles();
  return (
    <View style={[styles.line, isFirst && styles.first, isLast && styles.last]}>
      {content.kind === 'month' && (
        <AppText color="textSecondary" role="heading" style={styles.month} variant="caption">
          {content.label}
        </AppText>
      )}
      {content.kind === 'ledger' && <StandardLedgerRow item={content.item} unit={unit} />}
      {content.kind === 'withdrawal' && (
        <FoldedWithdrawalRow onOpen={onOpen} row={content} unit={unit} />
      )}
      {content.kind === 'request' && (
        <WithdrawalRow onOpen={onOpen} unit={unit} withdrawal={content.withdrawal} />
      )}
    </View>
  );
});

/**
 * Lines have no top border of their own, so two neighbours share one divider instead of showing a
 * double one. Only the first line adds the top edge.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  line: {
    paddingHorizontal: spacing.space3,
    borderWidth: 1,
    borderTopWidth: 0,
    borderColor: colors.border,
    backgroundColor: surfaceColors.card,
  },
  first: { borderTopWidth: 1, borderTopLeftRadius: radius.lg, borderTopRightRadius: radius.lg },
  last: { borderBottomLeftRadius: radius.lg, borderBottomRightRadius: radius.lg },
  month: { paddingVertical: spacing.space2, fontWeight: '700' },
}));
