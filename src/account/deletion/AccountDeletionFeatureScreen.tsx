import { useEffect, useState } from 'react';

import { getAccountDeletionContact } from '@/accountApi/contacts';
import { usePageLoad } from '@/navigation/usePageLoad';
import { useObservableState } from '@/runtime/ObservableState';
import { useAuth } from '@/session/AuthProvider';
import { usePhoneAuthEnabled } from '@/session/usePhoneAuthEnabled';
import { createStyles } from '@/ui/createStyles';
import { FormScreen } from '@/ui/layout/FormScreen';

import { AccountDeletion } from './AccountDeletion';
import { ReviewStep } from './ReviewStep';
import { VerifyStep } from './VerifyStep';

export function AccountDeletionFeatureScreen() {
  const { user } = useAuth();
  const offersPhone = usePhoneAuthEnabled();
  const styles = useStyles();
  const [deletion] = useState(() => new AccountDeletion());
  usePageLoad('account:deletion', deletion.refreshEligibility);
  useEffect(() => void deletion.findRetainedExport(), [deletion]);
  const state = useObservableState(deletion.state);
  const contact = getAccountDeletionContact({
    email: user?.email,
    phone: offersPhone ? user?.phone : null,
  });
  return (
    // The key resets the scroll position at each step.
    <FormScreen key={state.step} style={styles.page}>
      {contact && state.step === 'verify' ? (
        <VerifyStep contact={contact} deletion={deletion} state={state} />
      ) : (
        <ReviewStep contact={contact} deletion={deletion} state={state} />
      )}
    </FormScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({ page: { gap: spacing.space4 } }));
