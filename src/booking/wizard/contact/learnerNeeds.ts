export const LEARNER_NEED_OPTIONS = [
  'booking.needFirstTime',
  'booking.needCarving',
  'booking.needEnglish',
  'booking.needMeetingPoint',
] as const;

/**
 * Each need is a line of the notes. Removes the line if it is there, or else adds it at the top.
 */
export function withNeedToggled(notes: string, need: string): string {
  const lines = notes
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);
  const others = lines.filter((line) => line !== need);
  return (others.length < lines.length ? others : [need, ...lines]).join('\n');
}
