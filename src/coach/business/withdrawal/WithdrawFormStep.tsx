/*
 * Puts the withdrawal form together: the amount, the method, and then either the accounts or the
 * cash pickup. It holds no state of its own; its parts report to the flow and are drawn again from
 * the new state and draft. The wallet's accounts and summary decide which methods are on offer.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

import { ChoiceGroup } from '../common/ChoiceGroup';
import { InlineChoice } from '../common/InlineChoice';
import { AccountChoices } from './AccountChoices';
import { AmountFields } from './AmountFields';
import { CashPickupChoices } from './CashPickupChoices';
import { PAYOUT_METHODS } from './payoutMethods';
import { offersCash, offersTransfer } from './withdrawalDraft';
import type { WithdrawalFormProps } from './WithdrawalFlow';

/**
 * Adding an account leaves this form, so it is a callback of the parent and not a step of the
 * flow.
 */
interface WithdrawFormStepProps extends WithdrawalFormProps {
  onAddAccount: () => void;
}

export function WithdrawFormStep({ flow, state, draft, onAddAccount }: WithdrawFormStepProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  // A transfer is listed before cash, and the list may be empty. `as const` keeps the literal
  // types that `PAYOUT_METHODS` is indexed with.
  const methods = [
    ...(offersTransfer(state.accounts) ? (['bank_transfer'] as const) : []),
    ...(offersCash(state.summary) ? (['cash_pickup'] as const) : []),
  ];
  // The lower section follows `draft.method` and not the list above: any draft without cash shows
  // the accounts, even if no transfer is on offer, so their loading and retry views do not depend
  // on the tile.
  return (
    <>
      <AmountFields draft={draft} flow={flow} state={state} />
      <ChoiceGroup inline label={t('coachWallet.chooseMethod')}>
        {methods.map((method) => {
          const { icon, label } = PAYOUT_METHODS[method];
          // Compared with the draft, so that the marked tile agrees with the section below.
          const active = method === draft.method;
          return (
            <InlineChoice
              key={method}
              active={active}
              label={t(label)}
              onPress={() => flow.chooseMethod(method)}
            >
              <Icon color={active ? colors.textLink : colors.textSecondary} name={icon} />
              <AppText color={active ? 'primary' : undefined} style={styles.method} variant="small">
                {t(label)}
              </AppText>
            </InlineChoice>
          );
        })}
      </ChoiceGroup>
      {offersTransfer(state.accounts) ? null : (
        <AppButton
          label={t('coachWallet.addAccount')}
          onPress={onAddAccount}
          size="sm"
          variant="secondary"
        />
      )}
      {draft.method === 'cash_pickup' ? (
        <CashPickupChoices draft={draft} flow={flow} state={state} />
      ) : (
        <AccountChoices draft={draft} flow={flow} state={state} />
      )}
    </>
  );
}

const useStyles = createStyles(() => ({ method: { flexShrink: 1, fontWeight: '600' } }));
