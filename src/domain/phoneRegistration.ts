/**
 * Whether a phone registration that failed may have been carried out all the same: "committed" when
 * the account surely exists, "unknown" when only signing in can tell, null for an ordinary failure.
 */
export function getPhoneRegistrationRecoveryKind(
  status: number,
  errorCode: string | undefined,
): 'committed' | 'unknown' | null {
  if (errorCode === 'registration_committed_sign_in_required') return 'committed';
  const isUnknown = status === 0 || errorCode === 'registration_commit_unknown_sign_in_required';
  return isUnknown ? 'unknown' : null;
}
