import { useI18n } from '@/i18n/I18nProvider';
import type { IconName } from '@/ui/content/Icon';
import { Notice } from '@/ui/states/Notice';

interface InlineNoticeProps {
  icon: IconName;
  text: string;
  onRetry: () => void;
}

/** Explains that a part of the page could not be loaded. */
export function InlineNotice({ icon, text, onRetry }: InlineNoticeProps) {
  const { t } = useI18n();
  const action = { label: t('common.retry'), onPress: onRetry };
  return <Notice action={action} icon={icon} text={text} tone="warning" />;
}
