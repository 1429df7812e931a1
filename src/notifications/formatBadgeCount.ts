/** Returns the text of a tab's badge, or undefined if there is nothing to count. */
export function formatBadgeCount(count: number): string | undefined {
  if (!(count > 0)) return undefined;
  if (count < 10) return String(count);
  return count < 100 ? '9+' : '99+';
}
