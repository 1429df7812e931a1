import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { useOneAtATime } from '@/runtime/useOneAtATime';
import { useDialog } from '@/ui/overlays/DialogProvider';
import { useToast } from '@/ui/overlays/ToastProvider';
import { Notice } from '@/ui/states/Notice';

import { moneyText } from '../businessTexts';
import { confirmCashWithdrawalReceived } from '../coachOperationsApi';
import type { MoneyUnit, WithdrawalRecord } from '../records/walletRecords';
import { netOf } from './walletRules';

interface CashReceiptBannerProps {
  withdrawal: WithdrawalRecord;
  unit: MoneyUnit;
  onConfirmed: () => Promise<void>;
}

/** Asks the coach to confirm that cash was received. */
export function CashReceiptBanner({ withdrawal, unit, onConfirmed }: CashReceiptBannerProps) {
  const { locale, t } = useI18n();
  const dialog = useDialog();
  const toast = useToast();
  const confirming = useOneAtATime();

  const confirm = async () => {
    const { ok } = await confirmCashWithdrawalReceived(withdrawal.id);
    if (!ok) return toast.show(t('coachWallet.cashConfirmationFailed'), 'error');
    toast.show(t('coachWallet.cashConfirmed'), 'success');
    await onConfirmed();
  };
  const ask = async () => {
    const answer = await dialog.ask({
      title: t('coachWallet.confirmCashReceiptTitle'),
      message: t('coachWallet.confirmCashReceiptCheck'),
      actions: [{ label: t('coachWallet.confirmReceivedAction'), value: 'received' }],
      cancelLabel: t('common.cancel'),
    });
    if (answer) await confirming.run(confirm);
  };

  const amount = moneyText(netOf(withdrawal), unit, locale);
  return (
    <Notice
      action={{
        label: fill(t('coachWallet.confirmCashReceived'), { amount }),
        loading: confirming.busy,
        onPress: () => void ask(),
      }}
      icon="cash-outline"
      text={t('coachWallet.confirmCashReceiptBody')}
      title={t('coachWallet.confirmCashReceiptTitle')}
      tone="warning"
    />
  );
}
