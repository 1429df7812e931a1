import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';

/** Leaves a sheet without deciding. */
export function GoBackButton({ busy, onPress }: { busy: boolean; onPress: () => void }) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <AppButton
      disabled={busy}
      label={t('orders.coach.cancel')}
      onPress={() => onPress()}
      style={styles.button}
      variant="secondary"
    />
  );
}

// As high as its neighbour, whose label may take two lines.
const useStyles = createStyles(() => ({ button: { flexGrow: 1 } }));
