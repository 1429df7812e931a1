import { useI18n } from '@/i18n/I18nProvider';
import { SegmentedTabs } from '@/ui/controls/SegmentedTabs';

import type { AuthForm } from './model/authForm';

interface FlowTabsProps {
  selected: AuthForm['flow'];
  onSelect: (flow: AuthForm['flow']) => void;
  disabled: boolean;
}

export function FlowTabs(props: FlowTabsProps) {
  const { t } = useI18n();
  return (
    <SegmentedTabs
      {...props}
      tabs={[
        { value: 'email', icon: 'mail-outline', label: t('auth.loginByEmail') },
        { value: 'phone', icon: 'call-outline', label: t('auth.loginByPhone') },
      ]}
    />
  );
}
