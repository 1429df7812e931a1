/**
 * Sorts a copy and takes the middle figure, the upper one for an even count: 4, 1, 3, 2 gives 3.
 * An empty list gives NaN.
 */
export function median(figures: readonly number[]): number {
  const sorted = [...figures].sort((first, second) => first - second);
  return sorted[Math.floor(sorted.length / 2)] ?? NaN;
}
