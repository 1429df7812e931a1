/*
 * Shows a withdrawal for a last check before it is sent: the net amount in large type, the
 * breakdown, the method, the target and any warnings. The target rows depend on the method and
 * share one props type, so that either component fits the same place. Nothing is changed from
 * here; the buttons for going back and submitting belong to the surrounding sheet.
 */
import { View } from 'react-native';

import { NO_VALUE } from '@/domain/plainText';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { FittedText } from '@/ui/content/FittedText';
import { IconDisc } from '@/ui/content/IconDisc';
import { ValueRow } from '@/ui/content/ValueRow';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';

import { timeText } from '../businessTexts';
import { payoutCurrencyOf } from '../records/payoutAccountRecords';
import type { MoneyUnit } from '../records/walletRecords';
import { useMoneyText } from '../useMoneyText';
import { PAYOUT_METHODS } from './payoutMethods';
import { refusalText } from './refusalText';
import { WithdrawalAmounts } from './WithdrawalAmounts';
import type { WithdrawalDraft } from './withdrawalDraft';
import type { WithdrawalState } from './WithdrawalFlow';

/**
 * `unit` belongs to the wallet that the money leaves, not to the account that receives it.
 */
interface TargetRowsProps {
  draft: WithdrawalDraft;
  unit: MoneyUnit;
}

/**
 * Only the progress of the submission is taken from the state; what is being withdrawn comes from
 * `draft`.
 */
interface WithdrawConfirmStepProps extends TargetRowsProps {
  state: Pick<WithdrawalState, 'checking' | 'submitting' | 'refusal'>;
}

/**
 * The time is given in the time zone of the place, because the coach has to be there at that local
 * time.
 */
function PickupRows({ draft: { location, slot } }: TargetRowsProps) {
  const { locale, t } = useI18n();
  return (
    <>
      <ValueRow
        label={t('coachWallet.pickupLocation')}
        value={location?.name[locale] || NO_VALUE}
      />
      <ValueRow
        label={t('coachWallet.pickupTime')}
        value={timeText(slot?.startsAt, 'longDateAndTime', locale, location?.timezone)}
      />
      <Notice icon="shield-checkmark-outline" text={t('coachWallet.cashConfirmationNotice')} />
    </>
  );
}

/**
 * The conversion notice needs a known target currency that differs from the wallet's: JPY to USD
 * shows it, JPY to JPY does not.
 */
function TransferRows({ draft: { account }, unit: { currency: source } }: TargetRowsProps) {
  const { t } = useI18n();
  // Without an account the target is empty, which gives the placeholder and suppresses the notice.
  const target = account ? payoutCurrencyOf(account) : '';
  return (
    <>
      <ValueRow
        label={t('coachWallet.receivingAccount')}
        value={account?.accountNumberMasked || NO_VALUE}
      />
      <ValueRow label={t('coachWallet.receivingCurrency')} value={target || NO_VALUE} />
      {target && target !== source ? (
        <Notice
          icon="swap-horizontal-outline"
          text={fill(t('coachWallet.manualConversionNotice'), { source, target })}
        />
      ) : null}
    </>
  );
}

/**
 * The draft is not validated here; the form's button leads to this step only when `draft.target`
 * is set.
 */
export function WithdrawConfirmStep({ draft, unit, state }: WithdrawConfirmStepProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const money = useMoneyText(unit);
  const { method, amountMinor, feeMinor, netMinor } = draft;
  // `label` is a translation key, not a text, and must go through `t`.
  const { icon, label } = PAYOUT_METHODS[method];
  const { checking, submitting, refusal } = state;
  // Any method other than cash gets the transfer rows, so a third method would need its own case.
  const TargetRows = method === 'cash_pickup' ? PickupRows : TransferRows;
  // `checking` can still be true while the coach asks again, so its notice is hidden during a
  // submission. A refusal is shown independently of both flags.
  return (
    <>
      <View style={styles.hero}>
        <IconDisc icon={icon} size={48} />
        <FittedText fontSize={32} style={styles.net}>
          {money(netMinor)}
        </FittedText>
        <AppText color="textSecondary" variant="small">
          {t('coachWallet.expectedToReceive')}
        </AppText>
      </View>
      <WithdrawalAmounts
        feeMinor={feeMinor}
        grossMinor={amountMinor}
        netMinor={netMinor}
        unit={unit}
      />
      <ValueRow label={t('coachWallet.withdrawMethod')} value={t(label)} />
      <TargetRows draft={draft} unit={unit} />
      <AppText color="textSecondary" variant="caption">
        {t('coachWallet.processingHint')}
      </AppText>
      {checking && !submitting ? (
        <Notice text={t('coachWallet.recoveryBody')} tone="danger" />
      ) : null}
      {refusal ? <Notice text={refusalText(refusal, t)} tone="danger" /> : null}
    </>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  hero: {
    alignItems: 'center',
    gap: spacing.space1,
    paddingBottom: spacing.space4,
    borderBottomWidth: 1,
    borderColor: colors.border,
  },
  net: { textAlign: 'center' },
}));
