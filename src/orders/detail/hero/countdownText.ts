import { twoDigits } from '@/domain/digits';

/**
 * Formats a duration such as "1d 02:03:04" or "04:59". Without a unit for days, it returns hours,
 * such as "26:03:04".
 */
export function countdownText(remainingMs: number, dayUnit?: string): string {
  const seconds = Math.max(0, Math.floor(remainingMs / 1000));
  const hours = Math.floor(seconds / 3600);
  const rest = `${twoDigits(Math.floor(seconds / 60) % 60)}:${twoDigits(seconds % 60)}`;
  if (dayUnit && hours >= 24) {
    return `${Math.floor(hours / 24)}${dayUnit} ${twoDigits(hours % 24)}:${rest}`;
  }
  return hours > 0 ? `${twoDigits(hours)}:${rest}` : rest;
}
