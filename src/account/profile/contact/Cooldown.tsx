import type { ReactNode } from 'react';

import { useRemainingSeconds } from '@/session/useRemainingSeconds';

interface CooldownProps {
  /** Another time needs another key. */
  until: number;
  label: string;
  children: (button: { label: string; isWaiting: boolean }) => ReactNode;
}

/** Counts the seconds down behind a button's label, so that a tick draws nothing else. */
export function Cooldown({ until, label, children }: CooldownProps) {
  const seconds = useRemainingSeconds(until);
  const isWaiting = seconds > 0;
  return children({ label: isWaiting ? `${label} · ${seconds}s` : label, isWaiting });
}
