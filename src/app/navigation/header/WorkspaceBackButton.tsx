import { useI18n } from '@/i18n/I18nProvider';
import { AppPressable } from '@/ui/AppPressable';
import { AppText } from '@/ui/AppText';
import { createStyles } from '@/ui/createStyles';
import { Icon } from '@/ui/Icon';

import { headerStart } from './headerEdges';

export function WorkspaceBackButton({ onPress }: { onPress: () => void }) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <AppPressable
      aria-label={t('coachLaunch.backToWorkspace')}
      onPress={onPress}
      style={[styles.button, headerStart]}
    >
      <Icon name="chevron-back" size={22} />
      <AppText variant="small">{t('tabs.workspace')}</AppText>
    </AppPressable>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  button: { flexDirection: 'row', alignItems: 'center', paddingRight: spacing.space2 },
}));
