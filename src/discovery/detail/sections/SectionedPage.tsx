import { type ReactNode, useRef } from 'react';
import { ScrollView, View } from 'react-native';

import { useReducedMotion } from '@/platform/reducedMotion';
import { createStyles } from '@/ui/createStyles';

import type { DetailSection } from './detailSections';
import { SectionTabBar } from './SectionTabBar';
import { BLOCK_GAP, useSectionTabs } from './useSectionTabs';

interface SectionedPageProps {
  hero: ReactNode;
  /** In display order. */
  keys: readonly DetailSection[];
  sections: Record<DetailSection, ReactNode>;
  /** Called when the user opens a section with its tab. */
  onOpenSection: (section: DetailSection) => void;
}

/** A page with a hero and several sections. Tabs appear once the hero has been scrolled away. */
export function SectionedPage({ hero, keys, sections, onOpenSection }: SectionedPageProps) {
  const styles = useStyles();
  const reducedMotion = useReducedMotion();
  const scroll = useRef<ScrollView>(null);
  const tabs = useSectionTabs(keys);
  const open = (section: DetailSection) => {
    const y = tabs.open(section);
    if (y === undefined) return;
    onOpenSection(section);
    scroll.current?.scrollTo({ y, animated: !reducedMotion });
  };
  return (
    <View style={styles.page}>
      <ScrollView
        ref={scroll}
        contentContainerStyle={styles.content}
        onScroll={tabs.follow}
        scrollEventThrottle={16}
      >
        <View onLayout={tabs.measure('hero')}>{hero}</View>
        {keys.map((key) => (
          <View key={key} onLayout={tabs.measure(key)}>
            {sections[key]}
          </View>
        ))}
      </ScrollView>
      {tabs.shown ? <SectionTabBar active={tabs.active} onOpen={open} sections={keys} /> : null}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  page: { flex: 1 },
  content: { gap: BLOCK_GAP, paddingHorizontal: spacing.space4, paddingVertical: BLOCK_GAP },
}));
