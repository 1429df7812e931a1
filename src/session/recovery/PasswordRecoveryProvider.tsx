import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useMemo,
  useState,
  useSyncExternalStore,
} from 'react';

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

const PasswordRecoveryContext = createContext<PasswordRecoveryContextValue | null>(null);

/** Mounted once. While its `state` is not "idle", the recovery screen stands in for the app. */
export function PasswordRecoveryProvider({ children }: { children: ReactNode }) {
  const [recovery] = useState(() => new PasswordRecovery());
  useEffect(() => recovery.start(), [recovery]);
  const view = useSyncExternalStore(recovery.subscribe, recovery.view);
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
