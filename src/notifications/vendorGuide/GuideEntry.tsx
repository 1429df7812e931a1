import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { AppPressable } from '@/ui/controls/AppPressable';
import { phoneName } from '@/ui/controls/phoneName';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

/** The action is below the texts, which are too long to fit beside it on a narrow phone. */
export function GuideEntry({ onPress }: { onPress: () => void }) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const body = t('navigation.settings.oppoPushGuide.entryBody');
  const action = t('navigation.settings.oppoPushGuide.action');
  return (
    <AppPressable {...phoneName(action, body)} onPress={onPress} style={styles.row}>
      <IconDisc icon="flash-outline" tone="warning" />
      <View style={styles.texts}>
        <AppText variant="h3">{t('navigation.settings.oppoPushGuide.entryTitle')}</AppText>
        <AppText color="textSecondary" variant="caption">
          {body}
        </AppText>
        <View style={styles.action}>
          <AppText color="primary" style={styles.label} variant="small">
            {action}
          </AppText>
          <Icon color={colors.textLink} name="chevron-forward" size={16} />
        </View>
      </View>
    </AppPressable>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  row: { flexDirection: 'row', gap: spacing.space3 },
  texts: { flex: 1, gap: spacing.space2, paddingTop: 7 },
  action: { alignSelf: 'flex-end', flexDirection: 'row', alignItems: 'center', gap: 2 },
  label: { flexShrink: 1, fontWeight: '700' },
}));
