/*
 * Puts the whole wallet into one refreshable list, with the header above, the footer below and the
 * lines of the chosen tab between them. The tab and the open sheet are the page's own state, while
 * balances and lists come from the view. The withdrawal recovery is created first, because the
 * main button's action depends on it. That action and the rows then open sheets through the
 * callbacks defined here.
 */
import { useCallback, useMemo, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { RefreshableList } from '@/ui/lists/RefreshableList';
import { EmptyState } from '@/ui/states/EmptyState';

import { AccountModal } from '../payoutAccounts/AccountModal';
import { AccountsList } from '../payoutAccounts/AccountsList';
import type { PayoutAccount } from '../records/payoutAccountRecords';
import type { WalletSummary } from '../records/walletRecords';
import { WithdrawModal } from '../withdrawal/WithdrawModal';
import { useAccountActions } from './useAccountActions';
import type { WalletView } from './useWallet';
import { useWithdrawAction } from './useWithdrawAction';
import { useWithdrawalRecovery } from './useWithdrawalRecovery';
import { WalletFooter } from './WalletFooter';
import { WalletHeader } from './WalletHeader';
import { ledgerLines, type WalletLine, type WalletTab, withdrawalLines } from './walletLines';
import { WalletLineView } from './WalletLineView';
import type { WithdrawalDetail } from './walletRules';
import { WithdrawalDetailModal } from './WithdrawalDetailModal';

/**
 * One value holds the open sheet, so two sheets can't be open together, and setting a new one
 * replaces the old one. An account sheet without `editing` is for adding an account.
 */
type Sheet =
  | { name: 'withdraw' }
  | { name: 'account'; editing?: PayoutAccount }
  | { name: 'detail'; detail: WithdrawalDetail };

/**
 * Title first, then body, read by index below. The accounts tab has no entry because its place in
 * the empty list is taken by AccountsList.
 */
const EMPTY_TEXTS = {
  ledger: ['coachWallet.emptyLedger', 'coachWallet.emptyLedgerBody'],
  withdrawals: ['coachWallet.emptyWithdrawals', 'coachWallet.emptyWithdrawalsBody'],
} as const;

interface WalletPageProps {
  summary: WalletSummary;
  userId: string;
  view: WalletView;
}

/** The wallet, once its balances have loaded. */
export function WalletPage({ summary, userId, view }: WalletPageProps) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const { wallet, accounts, ledger, withdrawals } = view;
  const [tab, setTab] = useState<WalletTab>('ledger');
  const [sheet, setSheet] = useState<Sheet>();
  const close = () => setSheet(undefined);
  // Also called from inside the withdrawal form. Setting the sheet then replaces the form, and the
  // tab is switched so that closing the account sheet leaves the user at the list of accounts.
  const addAccount = () => {
    setTab('accounts');
    setSheet({ name: 'account' });
  };
  // Tells the recovery whether the withdrawal form is open, because the form deals with an
  // unanswered withdrawal itself.
  const recovery = useWithdrawalRecovery(userId, sheet?.name === 'withdraw');
  const withdrawAction = useWithdrawAction(summary, recovery, {
    addAccount,
    withdraw: () => setSheet({ name: 'withdraw' }),
  });
  const accountActions = useAccountActions(wallet);

  // The accounts tab yields no lines on purpose: an empty list renders ListEmptyComponent, and
  // that is where the accounts are drawn. Returning lines here would hide them.
  const lines = useMemo(() => {
    if (tab === 'ledger') return ledgerLines(ledger.items, locale, t('coachWallet.unknownMonth'));
    return tab === 'withdrawals' ? withdrawalLines(withdrawals.items) : [];
  }, [tab, ledger.items, withdrawals.items, locale, t]);
  // Keeps one identity for the page's lifetime, so renderLine and the memoized lines don't change
  // when a sheet opens.
  const openDetail = useCallback(
    (detail: WithdrawalDetail) => setSheet({ name: 'detail', detail }),
    [],
  );
  const { currency, minorUnit } = summary;
  // Rebuilt only when one of the two values changes. A refresh that brings a new summary in the
  // same currency therefore doesn't redraw the lines, which passing the summary itself would do.
  const unit = useMemo(() => ({ currency, minorUnit }), [currency, minorUnit]);
  const renderLine = useCallback(
    ({ item }: { item: WalletLine }) => (
      <WalletLineView line={item} onOpen={openDetail} unit={unit} />
    ),
    [openDetail, unit],
  );

  return (
    <AppScreen padded={false} scroll={false}>
      <RefreshableList
        ListEmptyComponent={
          tab === 'accounts' ? (
            <AccountsList
              {...accountActions}
              items={accounts}
              onAdd={addAccount}
              onEdit={(editing) => setSheet({ name: 'account', editing })}
              withdrawAction={accounts?.length ? withdrawAction : undefined}
            />
          ) : (
            // Only a list that has loaded is known to be empty. The footer shows errors.
            view[tab].latest && (
              <EmptyState
                icon="wallet-outline"
                description={t(EMPTY_TEXTS[tab][1])}
                title={t(EMPTY_TEXTS[tab][0])}
              />
            )
          )
        }
        ListFooterComponent={<WalletFooter tab={tab} view={view} />}
        ListHeaderComponent={
          <WalletHeader
            onSelectTab={setTab}
            recovery={recovery}
            summary={summary}
            tab={tab}
            view={view}
            withdrawAction={withdrawAction}
          />
        }
        contentContainerStyle={styles.content}
        data={lines}
        onRefresh={view.refresh}
        refreshing={view.loading}
        renderItem={renderLine}
        windowSize={5}
      />
      {sheet?.name === 'withdraw' ? (
        <WithdrawModal
          accounts={accounts}
          onAddAccount={addAccount}
          onClose={close}
          summary={summary}
          userId={userId}
        />
      ) : null}
      {sheet?.name === 'account' ? <AccountModal editing={sheet.editing} onClose={close} /> : null}
      {sheet?.name === 'detail' ? (
        <WithdrawalDetailModal
          detail={sheet.detail}
          onClose={close}
          unit={summary}
          withdrawal={withdrawals.items.find(({ id }) => id === sheet.detail.id)}
        />
      ) : null}
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({ content: { padding: spacing.space4 } }));
