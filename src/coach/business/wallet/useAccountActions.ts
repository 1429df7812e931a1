/*
 * Gives the accounts list its callbacks for choosing a default account and deleting one, and
 * reports failures as toasts. Changing the default runs through a one-at-a-time guard, whose busy
 * flag also tells which account shows progress.
 */
import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useOneAtATime } from '@/runtime/useOneAtATime';
import { useDialog } from '@/ui/overlays/DialogProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

import { deletePayoutAccount, setDefaultPayoutAccount } from '../coachOperationsApi';
import type { Wallet } from './Wallet';

/** The actions in the list of payout accounts: make one the default, or delete one. */
export function useAccountActions(wallet: Wallet) {
  const { t } = useI18n();
  const dialog = useDialog();
  const toast = useToast();
  const defaulting = useOneAtATime();
  // Never reset after a run. It is exposed only while the guard is busy, so an old id doesn't
  // show.
  const [chosenId, setChosenId] = useState<string>();

  // Refreshes the wallet before announcing success, so the toast appears once the reload has
  // finished. After a refusal nothing is reloaded.
  async function makeDefault(id: string): Promise<void> {
    setChosenId(id);
    const { ok } = await setDefaultPayoutAccount(id);
    if (!ok) return toast.show(t('coachWallet.operationFailed'), 'error');
    await wallet.refresh();
    toast.show(t('coachWallet.defaultAccountUpdated'), 'success');
  }

  async function remove(id: string): Promise<void> {
    const answer = await dialog.ask({
      title: t('coachWallet.deleteAccount'),
      message: t('coachWallet.deleteAccountBody'),
      actions: [{ label: t('coachWallet.delete'), value: 'delete', style: 'destructive' }],
      cancelLabel: t('common.cancel'),
    });
    // Cancelling gives no answer, and nothing is sent.
    if (!answer) return;
    const removed = await deletePayoutAccount(id);
    if (removed.ok) return;
    // An account still in use gets its own explanation; other errors share the general text.
    const isInUse = removed.error === 'PAYOUT_ACCOUNT_IN_USE';
    toast.show(t(isInUse ? 'coachWallet.accountInUse' : 'coachWallet.operationFailed'), 'error');
  }

  return {
    defaultingAccountId: defaulting.busy ? chosenId : undefined,
    onDefault: (id: string) => void defaulting.run(() => makeDefault(id)),
    onDelete: remove,
  };
}
