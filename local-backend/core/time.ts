/** Records keep moments as milliseconds; answers write them as ISO texts. */
export const iso = (time: number): string => new Date(time).toISOString();

export const isoOrNull = (time: number | undefined): string | null =>
  time === undefined ? null : iso(time);
