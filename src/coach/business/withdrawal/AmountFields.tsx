/*
 * Shows the balance, the amount field and a preview of the fee and the net amount. The field is
 * controlled: typing goes to the flow, the text comes back in `state`, and the problem and amounts
 * derived from it come back in `draft`. This component only formats them.
 */
import { View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { FittedText } from '@/ui/content/FittedText';
import { ValueRow } from '@/ui/content/ValueRow';
import { AppButton } from '@/ui/controls/AppButton';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { createStyles } from '@/ui/createStyles';

import { useMoneyText } from '../useMoneyText';
import type { WithdrawalDraft } from './withdrawalDraft';
import type { WithdrawalFlow, WithdrawalState } from './WithdrawalFlow';

/**
 * `draft` must be derived from the same `state`, or the error and the preview would not match the
 * text in the field.
 */
interface AmountFieldsProps {
  flow: WithdrawalFlow;
  state: WithdrawalState;
  draft: WithdrawalDraft;
}

/** The available balance, the amount to withdraw, and the amount after the fee. */
export function AmountFields({ flow, state, draft }: AmountFieldsProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const { summary, amountText } = state;
  const { minMinor, maxMinor } = summary.limits;
  // The summary doubles as the money unit, so all amounts here are in the wallet's currency, even
  // if the receiving account uses another one.
  const money = useMoneyText(summary);
  const available = money(summary.availableMinor);
  // The keys are the possible values of `draft.problem`, which selects one text below; a new kind
  // of problem needs an entry here. Without a problem the field shows no error.
  const errors = {
    invalid: t('coachWallet.errors.INVALID_AMOUNT'),
    belowMinimum: fill(t('coachWallet.amountMinimum'), { minimum: money(minMinor) }),
    aboveMaximum: fill(t('coachWallet.amountMaximum'), { maximum: money(maxMinor) }),
    aboveBalance: fill(t('coachWallet.amountAvailable'), { available }),
  };
  // The keyboard offers a decimal separator only if the currency has fraction digits: a
  // `minorUnit` of 2 gives the decimal pad, and 0 gives plain digits.
  return (
    <>
      <View style={styles.balance}>
        <View style={styles.available}>
          <AppText color="textSecondary" variant="caption">
            {t('coachWallet.available')}
          </AppText>
          <FittedText fontSize={24}>{available}</FittedText>
        </View>
        <AppButton
          label={t('coachWallet.withdrawAll')}
          onPress={flow.withdrawAll}
          size="sm"
          variant="secondary"
        />
      </View>
      <AppTextInput
        aria-label={t('coachWallet.withdrawAmount')}
        error={draft.problem && errors[draft.problem]}
        hint={fill(t('coachWallet.amountHint'), {
          available,
          minimum: money(minMinor),
        })}
        keyboardType={summary.minorUnit > 0 ? 'decimal-pad' : 'number-pad'}
        leading={
          <AppText color="textSecondary" variant="h3">
            {summary.currency}
          </AppText>
        }
        onChangeText={flow.typeAmount}
        placeholder="0"
        value={amountText}
      />
      <View style={styles.preview}>
        <ValueRow label={t('coachWallet.fee')} value={money(draft.feeMinor)} />
        <ValueRow color="primary" label={t('coachWallet.net')} value={money(draft.netMinor)} />
      </View>
    </>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  balance: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  available: { flex: 1 },
  preview: {
    gap: spacing.space2,
    padding: spacing.space3,
    borderRadius: radius.md,
    backgroundColor: colors.pageBackground,
  },
}));
