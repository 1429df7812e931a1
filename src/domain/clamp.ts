/** Returns the nearest value within the bounds, or `max` if the bounds are reversed. */
export function clamp(value: number, min: number, max: number): number {
  return Math.min(Math.max(value, min), max);
}
