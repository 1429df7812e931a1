export const POINTS_STEP = 10;

/** Within this distance of either end, the slider snaps to the end. */
const SNAP_MARGIN = 5;

export function snapPoints(raw: number, max: number): number {
  if (raw <= SNAP_MARGIN) return 0;
  if (raw >= max - SNAP_MARGIN) return max;
  return Math.min(Math.round(raw / POINTS_STEP) * POINTS_STEP, max);
}
