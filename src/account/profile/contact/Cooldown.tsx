import type { ReactNode } from 'react';

import { useRemainingSeconds } from '@/runtime/useRemainingSeconds';

interface CooldownProps {
  /** Give the component a new key when this time changes. */
  until: number;
  label: string;
  children: (button: { label: string; isWaiting: boolean }) => ReactNode;
}

/** A countdown after a button's label. As a component of its own, it re-renders nothing else. */
export function Cooldown({ until, label, children }: CooldownProps) {
  const seconds = useRemainingSeconds(until);
  const isWaiting = seconds > 0;
  return children({ label: isWaiting ? `${label} · ${seconds}s` : label, isWaiting });
}
