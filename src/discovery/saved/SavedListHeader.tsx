/*
 * Renders a controlled text field: it keeps no text of its own, so the parent must store what
 * onFilter reports and pass it back as filter.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { Icon } from '@/ui/content/Icon';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { useTheme } from '@/ui/theme';

interface SavedListHeaderProps {
  filter: string;
  onFilter: (text: string) => void;
}

/** A field that filters the saved coaches by name. */
export function SavedListHeader({ filter, onFilter }: SavedListHeaderProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  // The label repeats the placeholder, which disappears once text is entered.
  return (
    <AppTextInput
      aria-label={t('tabs.search')}
      autoCorrect={false}
      leading={<Icon color={colors.textSecondary} name="search" />}
      onChangeText={onFilter}
      placeholder={t('tabs.search')}
      returnKeyType="search"
      value={filter}
    />
  );
}
