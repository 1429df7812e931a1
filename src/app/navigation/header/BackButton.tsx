import { useI18n } from '@/i18n/I18nProvider';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';

import { headerStart } from './headerEdges';

export function BackButton({ onPress }: { onPress: () => void }) {
  const { t } = useI18n();
  return (
    <AppPressable aria-label={t('common.back')} hitSlop={10} onPress={onPress} style={headerStart}>
      <Icon name="chevron-back" size={26} />
    </AppPressable>
  );
}
