import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/controls/AppButton';

/** Leaves a sheet without deciding. */
export function GoBackButton({ busy, onPress }: { busy: boolean; onPress: () => void }) {
  const { t } = useI18n();
  return (
    <AppButton
      disabled={busy}
      label={t('orders.coach.cancel')}
      onPress={() => onPress()}
      variant="secondary"
    />
  );
}
