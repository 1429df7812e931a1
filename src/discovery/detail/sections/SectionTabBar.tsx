import { View } from 'react-native';

import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors } from '@/ui/theme';

import type { DetailSection } from './detailSections';
import { DETAIL_SECTION_NAV_HEIGHT } from './useSectionTabs';

const LABELS: Record<DetailSection, MessageKey> = {
  overview: 'search.detailSectionOverview',
  teaching: 'search.detailSectionTeaching',
  credentials: 'search.detailSectionCredentials',
  reviews: 'search.detailSectionReviews',
};

interface SectionTabBarProps {
  sections: readonly DetailSection[];
  active: DetailSection;
  onOpen: (section: DetailSection) => void;
}

/** Sticks to the top of the page once the hero has been scrolled away. */
export function SectionTabBar({ sections, active, onOpen }: SectionTabBarProps) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <View role="tablist" style={styles.bar}>
      {sections.map((section) => {
        const isActive = section === active;
        return (
          <AppPressable
            key={section}
            aria-selected={isActive}
            onPress={() => onOpen(section)}
            role="tab"
            style={[styles.tab, isActive && styles.activeTab]}
          >
            <AppText
              adjustsFontSizeToFit
              color={isActive ? 'primary' : 'textSecondary'}
              minimumFontScale={0.78}
              numberOfLines={1}
              style={[styles.label, isActive && styles.activeLabel]}
              variant="small"
            >
              {t(LABELS[section])}
            </AppText>
          </AppPressable>
        );
      })}
    </View>
  );
}

const useStyles = createStyles(({ colors, shadows, spacing }) => ({
  bar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: DETAIL_SECTION_NAV_HEIGHT,
    flexDirection: 'row',
    backgroundColor: surfaceColors.card,
    ...shadows.md,
  },
  tab: {
    flex: 1,
    // Browsers cannot shrink the text of a long label, so its tab takes space from the others.
    minWidth: 'auto',
    alignItems: 'center',
    paddingHorizontal: spacing.space1,
    borderBottomWidth: 3,
    borderBottomColor: 'transparent',
  },
  activeTab: { borderBottomColor: colors.actionPrimary },
  label: { textAlign: 'center' },
  activeLabel: { fontWeight: '700' },
}));
