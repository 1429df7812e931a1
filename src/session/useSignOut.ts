import { useOneAtATime } from '@/runtime/useOneAtATime';

import { useAuth } from './AuthProvider';

/** `busy` lasts until the server has been told, which takes a while on a slow connection. */
export function useSignOut() {
  const { signOut } = useAuth();
  const { busy, run } = useOneAtATime();
  return { busy, signOut: () => void run(() => signOut().catch(() => undefined)) };
}
