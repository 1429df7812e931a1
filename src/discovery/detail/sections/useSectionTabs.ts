import { useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

import {
  type DetailSection,
  resolveCoachDetailActiveSection,
  sectionOffsets,
} from './detailSections';

/** The height of the tab bar, which covers the top of the page. */
export const DETAIL_SECTION_NAV_HEIGHT = 52;
const ROOM = 8;
const ACTIVATION_OFFSET = DETAIL_SECTION_NAV_HEIGHT + 16;
const END_TOLERANCE = 24;

/** The space between the blocks of the page, and above the first one. */
export const BLOCK_GAP = 16;

type Block = DetailSection | 'hero';

/** Tracks the positions of the sections and which one is active. */
export function useSectionTabs(sections: readonly DetailSection[]) {
  const [heights] = useState(() => new Map<Block, number>());
  const [shown, setShown] = useState(false);
  const [active, setActive] = useState<DetailSection>('overview');

  const heroBottom = () => BLOCK_GAP + (heights.get('hero') ?? Infinity);
  const offsets = () => sectionOffsets(sections, heights, heroBottom() + BLOCK_GAP, BLOCK_GAP);

  const measure = (block: Block) => (event: LayoutChangeEvent) => {
    heights.set(block, event.nativeEvent.layout.height);
  };

  const follow = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const scrollY = contentOffset.y;
    setShown(scrollY >= heroBottom() - ROOM);
    const isAtEnd = scrollY + layoutMeasurement.height >= contentSize.height - END_TOLERANCE;
    const place = { scrollY, activationOffset: ACTIVATION_OFFSET, sections, offsets: offsets() };
    setActive((isAtEnd && sections.at(-1)) || resolveCoachDetailActiveSection(place));
  };

  /** Returns the scroll offset of a section, or undefined while it is not known. */
  const open = (section: DetailSection): number | undefined => {
    const top = section === 'overview' ? 0 : offsets()[section];
    if (top === undefined) return undefined;
    setActive(section);
    return Math.max(0, top - DETAIL_SECTION_NAV_HEIGHT - ROOM);
  };

  return { measure, follow, shown, active, open };
}
