/*
 * Offers the payout accounts as rows, with a placeholder during loading and a retry if there is no
 * list. A press only passes the id to the flow; the active row is then read back from the draft.
 */
import { dotted, NO_VALUE } from '@/domain/plainText';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { OptionRow } from '@/ui/controls/OptionRow';
import { Skeleton } from '@/ui/states/Skeleton';

import { ChoiceGroup } from '../common/ChoiceGroup';
import { NotLoaded } from '../common/NotLoaded';
import { payoutCurrencyOf } from '../records/payoutAccountRecords';
import type { WithdrawalFormProps } from './WithdrawalFlow';

/** The accounts that can receive a bank transfer. */
export function AccountChoices({ flow, state, draft }: WithdrawalFormProps) {
  const { t } = useI18n();
  // Loading is tested first, because the list may still be missing then and would bring up the
  // retry too early.
  if (state.accountsLoading) return <Skeleton height={110} />;
  // An empty list passes this test and gives a group without rows.
  if (!state.accounts) return <NotLoaded onRetry={flow.loadAccounts} />;
  return (
    <ChoiceGroup label={t('coachWallet.chooseAccount')} titled={false}>
      {state.accounts.map((account) => {
        const { id, bankName, accountNumberMasked } = account;
        // `||` also replaces an empty currency, which `??` would let through.
        const currency = payoutCurrencyOf(account) || NO_VALUE;
        return (
          <OptionRow
            key={id}
            active={id === draft.account?.id}
            aria-label={`${bankName}, ${accountNumberMasked}`}
            description={dotted(
              accountNumberMasked,
              fill(t('coachWallet.receivesCurrency'), { currency }),
            )}
            label={bankName}
            onPress={() => flow.chooseAccount(id)}
          />
        );
      })}
    </ChoiceGroup>
  );
}
