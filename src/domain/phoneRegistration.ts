/**
 * Whether a failed phone registration may have succeeded on the server: "committed" if the account
 * exists, "unknown" if only signing in can tell, null for an ordinary failure.
 */
export function getPhoneRegistrationRecoveryKind(
  status: number,
  errorCode: string | undefined,
): 'committed' | 'unknown' | null {
  if (errorCode === 'registration_committed_sign_in_required') return 'committed';
  const isUnknown = status === 0 || errorCode === 'registration_commit_unknown_sign_in_required';
  return isUnknown ? 'unknown' : null;
}
