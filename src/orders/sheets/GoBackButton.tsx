import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';

/** Closes a sheet without taking the action. */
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

// Stretches to the height of the button beside it, whose label may wrap.
const useStyles = createStyles(() => ({ button: { flexGrow: 1 } }));
