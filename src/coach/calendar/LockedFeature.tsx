import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { EmptyState } from '@/ui/states/EmptyState';

/** Replaces a tool that stays locked until an earlier setup task is done. */
export function LockedFeature({ reason }: { reason: 'resort' | 'pricing' }) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <AppScreen style={styles.page}>
      <EmptyState
        description={t(`coachLaunch.featureLocked.${reason}.body`)}
        icon="lock-closed-outline"
        title={t(`coachLaunch.featureLocked.${reason}.title`)}
      >
        <AppText color="textSecondary" style={styles.text} variant="caption">
          {t('coachLaunch.useWorkspaceToContinue')}
        </AppText>
      </EmptyState>
    </AppScreen>
  );
}

const useStyles = createStyles(() => ({
  page: { justifyContent: 'center' },
  text: { textAlign: 'center' },
}));
