import { dotted, NO_VALUE } from '@/domain/plainText';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { OptionRow } from '@/ui/controls/OptionRow';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

import { ChoiceGroup } from '../parts/ChoiceGroup';
import { ChoiceTile } from '../parts/ChoiceTile';
import { payoutCurrencyOf } from '../records/payoutAccountRecords';
import { AmountFields } from './AmountFields';
import { CashPickupChoices } from './CashPickupChoices';
import { PAYOUT_METHODS } from './payoutMethods';
import { offersCash, type WithdrawalDraft } from './withdrawalDraft';
import type { WithdrawalFlow, WithdrawalState } from './withdrawalFlow';

interface WithdrawFormStepProps {
  flow: WithdrawalFlow;
  state: WithdrawalState;
  draft: WithdrawalDraft;
}

export function WithdrawFormStep({ flow, state, draft }: WithdrawFormStepProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const methods = [
    ...(flow.accounts.length > 0 ? (['bank_transfer'] as const) : []),
    ...(offersCash(flow.summary) ? (['cash_pickup'] as const) : []),
  ];
  return (
    <>
      <AmountFields amountText={state.amountText} draft={draft} flow={flow} />
      <ChoiceGroup inline label={t('coachWallet.chooseMethod')}>
        {methods.map((method) => {
          const { icon, label } = PAYOUT_METHODS[method];
          const active = method === state.method;
          return (
            <ChoiceTile
              key={method}
              active={active}
              label={t(label)}
              onPress={() => flow.chooseMethod(method)}
            >
              <Icon color={active ? colors.textLink : colors.textSecondary} name={icon} />
              <AppText color={active ? 'primary' : undefined} style={styles.method} variant="small">
                {t(label)}
              </AppText>
            </ChoiceTile>
          );
        })}
      </ChoiceGroup>
      {state.method === 'cash_pickup' ? (
        <CashPickupChoices draft={draft} flow={flow} state={state} />
      ) : (
        <ChoiceGroup label={t('coachWallet.chooseAccount')} titled={false}>
          {flow.accounts.map((account) => {
            const { id, bankName, accountNumberMasked } = account;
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
      )}
    </>
  );
}

const useStyles = createStyles(() => ({ method: { flexShrink: 1, fontWeight: '600' } }));
