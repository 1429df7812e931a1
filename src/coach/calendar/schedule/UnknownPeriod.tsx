import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { IconDisc } from '@/ui/content/IconDisc';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { Spinner } from '@/ui/states/Spinner';

/** Replaces days whose slots are still loading or failed to load. */
export function UnknownPeriod({ failed, onRetry }: { failed: boolean; onRetry: () => void }) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <Card aria-live="polite" style={styles.card}>
      {failed ? <IconDisc icon="cloud-offline-outline" size={48} tone="neutral" /> : <Spinner />}
      <AppText color="textSecondary" style={styles.text}>
        {t(failed ? 'coachSchedule.loadFailed' : 'common.loading')}
      </AppText>
      {failed && (
        <AppButton label={t('common.retry')} onPress={onRetry} size="sm" variant="secondary" />
      )}
    </Card>
  );
}

const useStyles = createStyles(() => ({
  card: { minHeight: 240, alignItems: 'center', justifyContent: 'center' },
  text: { textAlign: 'center' },
}));
