export type PasswordRecoveryState =
  /** Until the launch link and the stored operation have been read. */
  | { kind: 'initializing' }
  /** No recovery in progress; `returnToLogin` when one has just been left. */
  | { kind: 'idle'; returnToLogin: boolean }
  | { kind: 'exchanging' }
  /** The new password can be set. */
  | { kind: 'ready' }
  | { kind: 'success' }
  /** The password was changed, but the account's other sessions are not signed out yet. */
  | { kind: 'revocation_required' }
  /** Nobody knows whether the password was changed: the attempt is frozen. */
  | { kind: 'outcome_unknown' }
  /** A recovery was begun before, but the server could not be asked how it stands. */
  | { kind: 'unread' }
  | { kind: 'error'; reason: 'network' | 'invalid' | 'expired' | 'blocked' };

/** What the server's state of an operation means here. */
export function recoveryStateFor(serverState: string): PasswordRecoveryState {
  switch (serverState) {
    case 'completed':
      return { kind: 'success' };
    case 'revoke_pending':
      return { kind: 'revocation_required' };
    case 'verified':
      return { kind: 'ready' };
    case 'provider_update_in_progress':
    case 'provider_outcome_unknown':
      return { kind: 'outcome_unknown' };
    case 'expired':
    case 'blocked':
      return { kind: 'error', reason: serverState };
    default:
      return { kind: 'error', reason: 'invalid' };
  }
}
