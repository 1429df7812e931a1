import { useI18n } from '@/i18n/I18nProvider';
import { rootNavigationRef } from '@/navigation/rootNavigation';

import { AccountRow } from '../AccountRow';
import { AccountScreen } from '../AccountScreen';
import { AccountSection } from '../AccountSection';

const DOCUMENTS = [
  { type: 'terms', icon: 'document-text-outline' },
  { type: 'privacy', icon: 'lock-closed-outline' },
  { type: 'risk', icon: 'warning-outline' },
] as const;

export function LegalHubScreen() {
  const { t } = useI18n();
  return (
    <AccountScreen introduction={t('navigation.legalHub.description')}>
      <AccountSection>
        {DOCUMENTS.map(({ type, icon }) => (
          <AccountRow
            key={type}
            icon={icon}
            onPress={() => rootNavigationRef.navigate('Legal', { type })}
            subtitle={t(`navigation.legalHub.${type}Subtitle`)}
            title={t(`agreement.${type}Title`)}
          />
        ))}
      </AccountSection>
    </AccountScreen>
  );
}
