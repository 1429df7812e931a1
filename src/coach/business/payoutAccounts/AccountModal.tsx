/*
 * Shows the payout account form in a bottom sheet, with the bank picker on top when it is needed.
 * An `AccountForm` holds the values and does the loading and saving; the component subscribes to
 * its state and passes the values and `change` to the sections through a context. Only the
 * visibility of the picker is kept here. Saving closes the sheet on success and leaves it open
 * with the entered values on failure.
 */
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { AppButton } from '@/ui/controls/AppButton';
import { CheckRow } from '@/ui/controls/CheckRow';
import { createStyles } from '@/ui/createStyles';
import type { BottomSheetHandle } from '@/ui/layout/useFieldAboveKeyboard';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { useToast } from '@/ui/overlays/ToastProvider';
import { Notice } from '@/ui/states/Notice';

import { NotLoaded } from '../common/NotLoaded';
import type { PayoutAccount } from '../records/payoutAccountRecords';
import { AccountForm, canSaveAccount } from './AccountForm';
import type { AccountValues } from './accountValues';
import { BankPickerModal } from './BankPickerModal';
import { CountrySection } from './CountrySection';
import { DetailsSection } from './DetailsSection';
import { FormBindingContext } from './FormFields';
import { ValidationCard } from './ValidationCard';

interface AccountModalProps {
  /** Without an account, the form adds a new one. */
  editing: PayoutAccount | undefined;
  /**
   * Called after a successful save as well as when the coach cancels or closes the sheet.
   */
  onClose: () => void;
}

/** Adds or edits a payout account. The form is reset each time it opens. */
export function AccountModal({ editing, onClose }: AccountModalProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const toast = useToast();
  const sheet = useRef<BottomSheetHandle>(null);
  // The initializer runs once per mount, so a later change of `editing` has no effect. The parent
  // must mount the modal anew for another account.
  const [form] = useState(() => new AccountForm(editing));
  // `void` discards the promise, because an effect may return nothing but a cleanup function.
  useEffect(() => void form.open(), [form]);
  const state = useObservableState(form.state);
  // While the saved account loads, the body is locked, since `loadAccount` replaces the values and
  // would overwrite anything entered before. The lock also ends when loading fails.
  const { values, loadingAccount: locked, saving, error } = state;
  const [picking, setPicking] = useState(false);

  // Reads the current state instead of the rendered `saving`, which may be one render behind. The
  // sheet stays open until the outcome of a running save is known.
  const close = () => {
    if (!form.state.read().saving) onClose();
  };
  const save = async () => {
    // There are three outcomes: 'saved' closes the sheet, a message key is shown as a toast, and
    // undefined means that saving did not start, so nothing happens. The form keeps the message
    // key as `error` too, which leaves a notice in the sheet after the toast has gone.
    const outcome = await form.save();
    if (outcome === 'saved') onClose();
    else if (outcome) toast.show(t(outcome), 'error');
  };
  // Merges the bank into the other values and closes the picker. Manual entry uses it too, with
  // `manualBank` set and an empty name and code.
  const pick = (bank: Partial<AccountValues>) => {
    form.change(bank);
    setPicking(false);
  };

  // The picker gets undefined `items` both while the banks load and after a failure; `onRetry` is
  // passed only after a failure, which tells the two apart. If the legal name could not be loaded,
  // a retry takes the place of the validation card, because the checks would otherwise compare the
  // holder with an empty name.
  return (
    <>
      <BottomSheet
        ref={sheet}
        closeButton
        closeLabel={t('common.close')}
        dismissOnScrim={false}
        footer={
          <>
            <AppButton
              disabled={saving}
              label={t('common.cancel')}
              onPress={close}
              variant="secondary"
            />
            <AppButton
              disabled={!canSaveAccount(state)}
              label={t('coachWallet.save')}
              loading={saving}
              onPress={() => void save()}
            />
          </>
        }
        maxHeightShare={0.92}
        onClose={close}
        subtitle={t('coachWallet.requiredHint')}
        title={t(editing ? 'coachWallet.editAccount' : 'coachWallet.addAccount')}
        visible
      >
        <View style={[styles.body, locked && styles.locked]}>
          <Notice
            icon="shield-checkmark-outline"
            text={t('coachWallet.selfOnlyBody')}
            title={t('coachWallet.selfOnlyTitle')}
          />
          {editing ? (
            <Notice
              text={t(locked ? 'coachWallet.loadingSavedAccount' : 'coachWallet.editAccountHint')}
              tone="neutral"
            />
          ) : null}
          <FormBindingContext.Provider value={{ values, change: form.change, locked, sheet }}>
            <CountrySection onChoose={form.chooseCountry} />
            <DetailsSection onOpenPicker={() => setPicking(true)} />
          </FormBindingContext.Provider>
          <Notice icon="receipt-outline" text={t('coachWallet.feeBearerHint')} tone="neutral" />
          <CheckRow
            checked={values.attested}
            label={t('coachWallet.ownershipAttestation')}
            onChange={(attested) => form.change({ attested })}
          />
          <Notice icon="lock-closed-outline" text={t('coachWallet.sensitiveHint')} tone="neutral" />
          {state.legalNameFailed ? (
            <NotLoaded onRetry={form.loadLegalName} />
          ) : (
            <ValidationCard state={state} />
          )}
          {error ? <Notice text={t(error)} tone="danger" /> : null}
        </View>
      </BottomSheet>
      {picking ? (
        <BankPickerModal
          items={state.banks}
          onClose={() => setPicking(false)}
          onManual={() => pick({ manualBank: true, bankName: '', bankCode: '' })}
          onRetry={state.banksFailed ? form.loadBanks : undefined}
          onSelect={({ name, code }) => pick({ bankName: name, bankCode: code })}
          selectedCode={values.bankCode}
        />
      ) : null}
    </>
  );
}

/**
 * `locked` covers the body only, so the cancel button in the footer still works while the account
 * loads.
 */
const useStyles = createStyles(({ spacing }) => ({
  body: { gap: spacing.space3 },
  locked: { opacity: 0.5, pointerEvents: 'none' },
}));
