// The sections of a coach's page, and how the active one is determined.
export type DetailSection = 'overview' | 'teaching' | 'credentials' | 'reviews';

export function coachDetailSectionKeys(showsCredentials: boolean): DetailSection[] {
  return showsCredentials
    ? ['overview', 'teaching', 'credentials', 'reviews']
    : ['overview', 'teaching', 'reviews'];
}

interface ScrolledSections {
  scrollY: number;
  /** The distance below the top edge at which a section becomes active. */
  activationOffset: number;
  sections: readonly DetailSection[];
  offsets: Partial<Record<DetailSection, number>>;
}

export function resolveCoachDetailActiveSection({
  scrollY,
  activationOffset,
  sections,
  offsets,
}: ScrolledSections): DetailSection {
  const line = Math.max(0, scrollY) + Math.max(0, activationOffset);
  const begun = sections.filter((section) => (offsets[section] ?? Infinity) <= line);
  return begun.at(-1) ?? sections[0] ?? 'overview';
}

/**
 * Computes the offsets of the sections from their heights. Browsers report when the height of a
 * block changes, but not when the blocks below it move.
 */
export function sectionOffsets(
  sections: readonly DetailSection[],
  heights: ReadonlyMap<string, number>,
  firstTop: number,
  gap: number,
): Partial<Record<DetailSection, number>> {
  const offsets: Partial<Record<DetailSection, number>> = {};
  let top = firstTop;
  for (const section of sections) {
    const height = heights.get(section);
    if (height === undefined) break;
    offsets[section] = top;
    top += height + gap;
  }
  return offsets;
}
