import type { FlowOutcome } from './authForm';
import { callAuthClient } from './callAuthClient';
import { signInNotice } from './signInNotices';

export async function signInWithPassword(
  credentials: ({ email: string } | { phone: string }) & { password: string },
): Promise<FlowOutcome> {
  const refusal = await callAuthClient((auth) => auth.signInWithPassword(credentials));
  return refusal ? { error: signInNotice(refusal) } : 'signed_in';
}
