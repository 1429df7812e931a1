import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

import { headerStart } from './headerEdges';

export function WorkspaceBackButton({ onPress }: { onPress: () => void }) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable
      aria-label={t('coachLaunch.backToWorkspace')}
      onPress={onPress}
      style={[styles.button, headerStart]}
    >
      <Icon color={colors.textLink} name="chevron-back" size={22} />
      <AppText color="primary" maxFontSizeMultiplier={1.2} variant="small">
        {t('tabs.workspace')}
      </AppText>
    </AppPressable>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  button: { flexDirection: 'row', alignItems: 'center', paddingRight: spacing.space2 },
}));
