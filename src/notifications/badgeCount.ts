/** The text of a count badge; without a count there is none. */
export function formatBadgeCount(count: number | undefined): string | undefined {
  if (!count || !(count > 0)) return undefined;
  if (count >= 100) return '99+';
  return count >= 10 ? '9+' : `${count}`;
}
