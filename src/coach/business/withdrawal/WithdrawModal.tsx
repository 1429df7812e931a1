/*
 * Leads one withdrawal from the form to its result in a bottom sheet. A `WithdrawalFlow`, created
 * on mount, holds the state; effects pass it newer wallet data, and the draft is derived from its
 * state on each render. The steps get both and call the flow back. Closing is ignored while a
 * submission is running.
 */
import { useEffect, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { Step } from '@/ui/layout/Step';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { useToast } from '@/ui/overlays/ToastProvider';

import type { PayoutAccount } from '../records/payoutAccountRecords';
import type { WalletSummary } from '../records/walletRecords';
import { WithdrawalFlow } from './WithdrawalFlow';
import { WithdrawConfirmStep } from './WithdrawConfirmStep';
import { WithdrawFormStep } from './WithdrawFormStep';
import { WithdrawResultStep } from './WithdrawResultStep';

interface WithdrawModalProps {
  userId: string;
  summary: WalletSummary;
  /** Undefined when the wallet could not load them. */
  accounts: readonly PayoutAccount[] | undefined;
  /**
   * The sheet is visible as long as it is mounted, so the parent has to unmount it here.
   */
  onClose: () => void;
  /** Opens the form for a payout account in place of this sheet. */
  onAddAccount: () => void;
}

/** A withdrawal in three steps: form, confirmation and result. It is reset each time it opens. */
export function WithdrawModal({
  userId,
  summary,
  accounts,
  onClose,
  onAddAccount,
}: WithdrawModalProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const toast = useToast();
  // The initializer runs once per mount, so another `userId` needs a new mount.
  const [flow] = useState(() => new WithdrawalFlow(userId, summary, accounts));
  // Declared first, so that `open` runs before the wallet data is passed on. Its return value goes
  // to React as the effect's cleanup.
  useEffect(() => flow.open(), [flow]);
  const state = useObservableState(flow.state);
  // `state.step` is listed so that the latest summary is passed again after each change of step.
  useEffect(() => flow.takeSummary(summary), [flow, state.step, summary]);
  // Undefined is held back, so that it cannot replace accounts which the flow loaded itself.
  useEffect(() => {
    if (accounts) flow.takeAccounts(accounts);
  }, [accounts, flow]);
  const draft = flow.draftOf(state);

  const submit = async () => {
    // Only two outcomes are told by a toast; the sheet reads a result, a refusal or an open check
    // from `state`.
    const outcome = await flow.submit();
    if (outcome?.kind === 'unsaved') {
      toast.show(t('coachWallet.recoveryStorageFailed'), 'error');
    } else if (outcome?.kind === 'madeEarlier') {
      // The withdrawal that was found is not the one in this draft, so the sheet closes without a
      // result step.
      toast.show(t('coachWallet.withdrawalRecovered'), 'success');
      onClose();
    }
  };

  const close = () => {
    // Reads the current state, because the rendered one may predate a submission that has just
    // begun.
    if (flow.state.read().submitting) return;
    flow.dismissRefusal();
    onClose();
  };

  const { result, checking, submitting } = state;
  // A result takes precedence over the flow's own step.
  const step = result ? 'result' : state.step;
  // Back is locked while an outcome is open, so that the draft cannot change under a request that
  // may have succeeded. The other button stays usable then, to ask for the status.
  const footers = {
    form: (
      <AppButton
        key="review"
        disabled={!draft.target}
        label={t('coachWallet.reviewWithdrawal')}
        onPress={flow.review}
      />
    ),
    confirm: (
      <>
        <AppButton
          disabled={checking || submitting}
          label={t('common.back')}
          onPress={flow.back}
          variant="secondary"
        />
        <AppButton
          label={t(checking ? 'coachWallet.checkWithdrawalStatus' : 'coachWallet.submit')}
          loading={submitting}
          onPress={() => void submit()}
        />
      </>
    ),
    result: <AppButton label={t('coachWallet.done')} onPress={close} />,
  };

  return (
    <BottomSheet
      closeButton
      closeLabel={t('common.close')}
      dismissOnScrim={false}
      footer={footers[step]}
      maxHeightShare={0.92}
      onClose={close}
      title={t('coachWallet.withdraw')}
      visible
    >
      <Step name={step} style={styles.step}>
        {step === 'form' && (
          <WithdrawFormStep draft={draft} flow={flow} onAddAccount={onAddAccount} state={state} />
        )}
        {step === 'confirm' && (
          <WithdrawConfirmStep draft={draft} state={state} unit={state.summary} />
        )}
        {result ? <WithdrawResultStep draft={draft} result={result} /> : null}
      </Step>
    </BottomSheet>
  );
}

const useStyles = createStyles(({ spacing }) => ({ step: { gap: spacing.space3 } }));
