import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';
import { surfaceColors } from '@/ui/theme';

interface CenterToolbarProps {
  /** A refresh has failed, or notifications could not be marked as read. */
  failed: boolean;
  onMarkAllRead: () => void;
}

export function CenterToolbar({ failed, onMarkAllRead }: CenterToolbarProps) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <View style={styles.toolbar}>
      <View style={styles.line}>
        <AppText color="textSecondary" style={styles.meaning} variant="caption">
          {t('navigation.notifications.badgeMeaning')}
        </AppText>
        <AppButton
          label={t('navigation.notifications.markAllRead')}
          onPress={onMarkAllRead}
          size="sm"
          variant="secondary"
        />
      </View>
      {failed ? <Notice text={t('state.errorBody')} tone="danger" /> : null}
    </View>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  toolbar: {
    gap: spacing.space2,
    paddingHorizontal: spacing.space4,
    paddingVertical: spacing.space3,
    borderBottomWidth: 1,
    borderBottomColor: colors.border,
    backgroundColor: surfaceColors.card,
  },
  // On a narrow phone, the button moves below the text instead of squeezing it.
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: spacing.space2,
  },
  meaning: { flexGrow: 1, flexBasis: 190 },
}));
