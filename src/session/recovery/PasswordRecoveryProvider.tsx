/*
 * Keeps one PasswordRecovery for the lifetime of the mounted provider, starts it in an effect and
 * shares its view and methods through a context. The recovery publishes each change in `view`,
 * which re-renders the provider, and callers of usePasswordRecovery call back into that same
 * instance.
 */
import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useMemo,
  useState,
} from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { useDialog } from '@/ui/overlays/DialogProvider';

import { PasswordRecovery, type RecoveryView } from './PasswordRecovery';

export type PasswordRecoveryContextValue = RecoveryView &
  Pick<
    PasswordRecovery,
    | 'handleUrl'
    | 'requestPhoneCode'
    | 'verifyPhoneCode'
    | 'updatePassword'
    | 'retrySessionRevocation'
    | 'returnToLogin'
    | 'resume'
  >;

/**
 * The null default lets usePasswordRecovery detect that no provider is mounted.
 */
const PasswordRecoveryContext = createContext<PasswordRecoveryContextValue | null>(null);

/** Mount this once. While `state` is not "idle", the recovery screen replaces the app. */
export function PasswordRecoveryProvider({ children }: { children: ReactNode }) {
  const { t } = useI18n();
  const { ask } = useDialog();
  // The instance holds the recovery tokens in memory, so it must survive re-renders.
  const [recovery] = useState(() => new PasswordRecovery());
  // An effect event sees the latest `t` and `ask` without being a dependency, so a new language
  // does not restart the recovery. Any answer but 'leave' drops the link.
  const confirmLeaving = useEffectEvent(async () => {
    const answer = await ask({
      title: t('auth.recoveryRequestTitle'),
      message: t('auth.recoveryLeaveBody'),
      actions: [{ label: t('auth.recoverySetTitle'), value: 'leave' }],
      cancelLabel: t('common.cancel'),
    });
    return answer === 'leave';
  });
  useEffect(() => recovery.start(() => confirmLeaving()), [recovery]);
  const view = useObservableState(recovery.view);
  // The methods are arrow properties bound to the instance, so they work when detached from it.
  const value = useMemo(
    () => ({
      ...view,
      handleUrl: recovery.handleUrl,
      requestPhoneCode: recovery.requestPhoneCode,
      verifyPhoneCode: recovery.verifyPhoneCode,
      updatePassword: recovery.updatePassword,
      retrySessionRevocation: recovery.retrySessionRevocation,
      returnToLogin: recovery.returnToLogin,
      resume: recovery.resume,
    }),
    [recovery, view],
  );
  return (
    <PasswordRecoveryContext.Provider value={value}>{children}</PasswordRecoveryContext.Provider>
  );
}

export function usePasswordRecovery(): PasswordRecoveryContextValue {
  const value = useContext(PasswordRecoveryContext);
  if (!value) throw new Error('usePasswordRecovery must be used within PasswordRecoveryProvider');
  return value;
}
