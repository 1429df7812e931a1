import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, useTheme } from '@/ui/theme';

interface SavedListHeaderProps {
  filter: string;
  onFilter: (text: string) => void;
  canUndo: boolean;
  onUndo: () => void;
}

/** Finds a saved coach by name, and brings back the one just removed. */
export function SavedListHeader({ filter, onFilter, canUndo, onUndo }: SavedListHeaderProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.header}>
      <AppTextInput
        aria-label={t('tabs.search')}
        autoCorrect={false}
        leading={<Icon color={colors.textSecondary} name="search" />}
        onChangeText={onFilter}
        placeholder={t('tabs.search')}
        returnKeyType="search"
        value={filter}
      />
      {canUndo ? (
        <AppPressable onPress={onUndo} style={styles.undo}>
          <AppText style={styles.removed} variant="small">
            {t('search.unsavedToast')}
          </AppText>
          <AppText color="primary" style={styles.undoText} variant="small">
            {t('common.undo')}
          </AppText>
        </AppPressable>
      ) : null}
    </View>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  header: { gap: spacing.space3 },
  undo: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    paddingHorizontal: spacing.space4,
    borderRadius: radius.md,
    backgroundColor: surfaceColors.selected,
  },
  removed: { flex: 1 },
  undoText: { fontWeight: '700' },
}));
