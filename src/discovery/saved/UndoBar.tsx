/*
 * Offers to undo a removal in a bar at the bottom of the screen. It holds no state or timer: the
 * parent decides how long it is shown and what onUndo does.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { toneColors } from '@/ui/theme';

/** Restores the coach who was just removed. It floats above the list, so that nothing shifts. */
export function UndoBar({ onUndo }: { onUndo: () => void }) {
  const { t } = useI18n();
  const styles = useStyles();
  // Announced politely, so a screen reader finishes its current sentence first. The whole bar
  // reacts to a press, not just the word at its end.
  return (
    <View aria-live="polite" style={styles.place}>
      <AppPressable onPress={onUndo} style={styles.bar}>
        <AppText style={styles.removed} variant="small">
          {t('search.unsavedToast')}
        </AppText>
        <AppText color="primary" style={styles.undo} variant="small">
          {t('common.undo')}
        </AppText>
      </AppPressable>
    </View>
  );
}

/**
 * The absolute position takes the bar out of the layout. Within it, the message fills the free
 * width and pushes the undo label to the right.
 */
const useStyles = createStyles(({ radius, shadows, spacing }) => ({
  place: {
    position: 'absolute',
    left: spacing.space4,
    right: spacing.space4,
    bottom: spacing.space4,
  },
  bar: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    paddingHorizontal: spacing.space4,
    borderWidth: 1,
    borderColor: toneColors.info.border,
    borderRadius: radius.md,
    backgroundColor: toneColors.info.bg,
    ...shadows.md,
  },
  removed: { flex: 1 },
  undo: { fontWeight: '700' },
}));
