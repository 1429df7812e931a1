import { textOf } from '@/domain/fields';
import { initialUrl, subscribeUrls } from '@/platform/links';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

/** Stored for the device rather than for a user: the next user who signs in claims the code. */
const pendingCode = new StoredRecord({
  name: 'a12.pending-invite-ref',
  isText: true,
  read: (stored) => textOf(stored) || undefined,
});

/** Returns the invite code in a link's `ref` parameter, or null. */
export function parseInviteRef(url: string): string | null {
  const [, value = ''] = /[?&]ref=([^&#]*)/i.exec(url) ?? [];
  try {
    const code = decodeURIComponent(value).trim().toUpperCase();
    return /^[A-Z0-9]{6,16}$/.test(code) ? code : null;
  } catch {
    return null;
  }
}

/** Stores a link's invite code until it is claimed. A link without a code changes nothing. */
export async function rememberInviteRef(url: string): Promise<void> {
  const code = parseInviteRef(url);
  if (code) await pendingCode.write(code);
}

async function rememberLaunchInvite(): Promise<void> {
  const url = await initialUrl();
  if (url) await rememberInviteRef(url);
}

/** Stores the invite codes of the link that launched the app and of all later links. */
export function subscribeInviteLinks(): { remove: () => void } {
  rememberLaunchInvite().catch(() => undefined);
  return { remove: subscribeUrls((url) => void rememberInviteRef(url)) };
}

/** Tells the backend who invited the user. A refused code is kept for the next sign-in. */
export async function claimRememberedInvite(): Promise<void> {
  try {
    const code = await pendingCode.read();
    if (!code) return;
    const { error } = await getSupabase().rpc('claim_invite_attribution', { p_code: code });
    if (!error) await pendingCode.remove();
  } catch {
    // The stored code is kept and claimed at the next sign-in.
  }
}
