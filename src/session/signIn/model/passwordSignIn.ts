import type { FlowOutcome } from './authForm';
import { signInNotice } from './signInNotices';
import { askSignInService } from './signInService';

export async function signInWithPassword(
  credentials: ({ email: string } | { phone: string }) & { password: string },
): Promise<FlowOutcome> {
  const refusal = await askSignInService((auth) => auth.signInWithPassword(credentials));
  return refusal ? { error: signInNotice(refusal) } : 'signed_in';
}
