import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { IconDisc } from '@/ui/content/IconDisc';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';

/** Stands in the place of a tool until an earlier task is done. */
export function LockedFeature({ reason }: { reason: 'resort' | 'pricing' }) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <AppScreen>
      <Card style={styles.card}>
        <IconDisc icon="lock-closed-outline" size={56} tone="neutral" />
        <AppText role="heading" style={styles.text} variant="h2">
          {t(`coachLaunch.featureLocked.${reason}.title`)}
        </AppText>
        <AppText color="textSecondary" style={styles.text}>
          {t(`coachLaunch.featureLocked.${reason}.body`)}
        </AppText>
        <AppText color="textSecondary" style={styles.text} variant="caption">
          {t('coachLaunch.useWorkspaceToContinue')}
        </AppText>
      </Card>
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  card: { alignItems: 'center', padding: spacing.space5 },
  text: { textAlign: 'center' },
}));
