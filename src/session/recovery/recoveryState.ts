export type PasswordRecoveryState =
  /** The launch link and the stored operation have not been read yet. */
  | { kind: 'initializing' }
  /** No recovery is in progress. `returnToLogin` is true when the user has just left one. */
  | { kind: 'idle'; returnToLogin: boolean }
  | { kind: 'exchanging' }
  /** The user can set the new password. */
  | { kind: 'ready' }
  | { kind: 'success' }
  /** The password was changed, but the account's other sessions have not been signed out yet. */
  | { kind: 'revocation_required' }
  /** It is unknown whether the password was changed, so no further attempt is allowed. */
  | { kind: 'outcome_unknown' }
  /** A recovery was started earlier, but its status could not be requested from the server. */
  | { kind: 'unread' }
  | { kind: 'error'; reason: 'network' | 'invalid' | 'expired' | 'blocked' };

/** Maps the server's state of an operation to the state of the screen. */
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
