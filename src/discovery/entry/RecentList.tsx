import type { ReactNode } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { AppPressable } from '@/ui/controls/AppPressable';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { Rail } from '@/ui/lists/Rail';
import { cardSurface, useTheme } from '@/ui/theme';

const SHOWN = 3;

interface RecentListProps<Entry> {
  title: string;
  entries: readonly Entry[];
  keyOf: (entry: Entry) => string;
  onClear: () => void;
  onOpen: (entry: Entry) => void;
  onRemove: (entry: Entry) => void;
  /** Renders the content of an entry's card. */
  children: (entry: Entry) => ReactNode;
}

/** A list of recent entries that are stored on the device. Each can be opened and removed. */
export function RecentList<Entry>({
  title,
  entries,
  keyOf,
  onClear,
  onOpen,
  onRemove,
  children,
}: RecentListProps<Entry>) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.block}>
      <SectionTitle
        title={title}
        trailing={
          <AppPressable hitSlop={12} onPress={onClear}>
            <AppText color="primary" style={styles.clearText} variant="small">
              {t('search.clearRecent')}
            </AppText>
          </AppPressable>
        }
      />
      <Rail>
        {entries.slice(0, SHOWN).map((entry) => (
          <View key={keyOf(entry)} style={styles.card}>
            <AppPressable onPress={() => onOpen(entry)} style={styles.content}>
              {children(entry)}
            </AppPressable>
            <IconButton
              color={colors.textSecondary}
              icon="close"
              label={t('search.removeRecent')}
              onPress={() => onRemove(entry)}
              size={16}
            />
          </View>
        ))}
      </Rail>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  block: { gap: spacing.space2 },
  clearText: { fontWeight: '600' },
  card: {
    ...cardSurface,
    flexDirection: 'row',
    alignItems: 'center',
  },
  content: { paddingLeft: spacing.space3, paddingVertical: spacing.space2 },
}));
