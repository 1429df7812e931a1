/*
 * Shows the page that belongs to the current kind of recovery state: a spinner, the password form
 * or a notice. The screen keeps no state itself. Its buttons call the recovery, and the state
 * which that publishes selects the next page.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { Spinner } from '@/ui/states/Spinner';

import { NewPasswordForm } from './NewPasswordForm';
import { usePasswordRecovery } from './PasswordRecoveryProvider';
import { RecoveryBadge } from './RecoveryBadge';
import { RecoveryNotice } from './RecoveryNotice';

/**
 * Each reason of an error state has its title key first and its body key second. `as const` keeps
 * the pairs as tuples of literal keys.
 */
const ERROR_TEXTS = {
  expired: ['auth.recoveryExpiredTitle', 'auth.recoveryExpiredDesc'],
  network: ['auth.recoveryNetworkTitle', 'auth.recoveryNetworkDesc'],
  blocked: ['auth.recoveryBlockedTitle', 'auth.recoveryBlockedDesc'],
  invalid: ['auth.recoveryInvalidTitle', 'auth.recoveryInvalidDesc'],
} as const;

/** Replaces the whole app while a password is being recovered. */
export function PasswordRecoveryScreen() {
  const { t } = useI18n();
  const { state, submitting, retrySessionRevocation, returnToLogin, resume } =
    usePasswordRecovery();
  switch (state.kind) {
    // The spinner stays until the stored operation and the launch link have been checked, and
    // while a link is being exchanged.
    case 'initializing':
    case 'idle':
    case 'exchanging':
      return <Checking />;
    case 'ready':
      return <NewPasswordForm />;
    // After a password change, the recovery runs the local sign-out before it publishes this
    // state, so the button has just to leave the recovery.
    case 'success':
      return (
        <RecoveryNotice
          action={{ label: t('auth.backToLogin'), onPress: returnToLogin }}
          badge={<RecoveryBadge color="success" icon="checkmark" />}
          body={t('auth.recoverySuccessDesc')}
          live="polite"
          title={t('auth.recoverySuccessTitle')}
        />
      );
    // There is no way back to the login here, and returnToLogin ignores calls in this state. If
    // the revocation fails, the state stays and the button can be pressed again.
    case 'revocation_required':
      return (
        <RecoveryNotice
          action={{
            label: t(
              submitting ? 'auth.recoveryRevocationRetrying' : 'auth.recoveryRevocationRetry',
            ),
            busy: submitting,
            onPress: () => void retrySessionRevocation(),
          }}
          badge={<RecoveryBadge color="danger" icon="shield-outline" />}
          body={t('auth.recoveryRevocationDesc')}
          live="assertive"
          title={t('auth.recoveryRevocationTitle')}
        />
      );
    // Offers a new request instead of a retry, because returnToLogin discards the operation token.
    case 'outcome_unknown':
      return (
        <RecoveryNotice
          action={{ label: t('auth.recoveryRequestNew'), onPress: returnToLogin }}
          badge={<RecoveryBadge color="danger" icon="help-circle-outline" />}
          body={t('auth.recoveryOutcomeUnknownDesc')}
          live="assertive"
          title={t('auth.recoveryOutcomeUnknownTitle')}
        />
      );
    // Retrying reads the status again. Going back to the login keeps the stored operation, because
    // it is still unread and its token may be needed at a later start.
    case 'unread':
      return (
        <RecoveryNotice
          action={{ label: t('common.retry'), busy: submitting, onPress: () => void resume() }}
          badge={<RecoveryBadge color="danger" icon="link-outline" />}
          body={t('auth.recoveryRequestNetwork')}
          live="assertive"
          otherAction={{ label: t('auth.backToLogin'), onPress: returnToLogin }}
          title={t('auth.recoveryNetworkTitle')}
        />
      );
    case 'error': {
      // For example, the reason 'expired' gives 'auth.recoveryExpiredTitle' and
      // 'auth.recoveryExpiredDesc'.
      const [title, body] = ERROR_TEXTS[state.reason];
      return (
        <RecoveryNotice
          action={{ label: t('auth.recoveryRequestNew'), onPress: returnToLogin }}
          badge={<RecoveryBadge color="danger" icon="link-outline" />}
          body={t(body)}
          live="assertive"
          title={t(title)}
        />
      );
    }
  }
}

function Checking() {
  const { t } = useI18n();
  return (
    <RecoveryNotice
      badge={<Spinner label={t('auth.recoveryChecking')} size="large" />}
      body={t('auth.recoveryCheckingDesc')}
      title={t('auth.recoveryChecking')}
    />
  );
}
