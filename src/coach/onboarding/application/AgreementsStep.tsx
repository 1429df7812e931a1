import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { CheckRow } from '@/ui/controls/CheckRow';
import { LinkRow } from '@/ui/controls/LinkRow';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';

import type { VersionedDraft } from './VersionedDraft';

export interface AgreementLinks {
  openLegal: (locale: string) => void;
  openPrivacy: () => void;
  openRisk: () => void;
}

const AGREEMENTS = [
  {
    field: 'agreementAccepted',
    label: 'coachLaunch.agreement',
    title: 'coachLaunch.viewAgreement',
    link: 'openLegal',
  },
  {
    field: 'privacyAccepted',
    label: 'agreement.privacyTitle',
    title: 'agreement.privacyTitle',
    link: 'openPrivacy',
  },
  {
    field: 'riskAccepted',
    label: 'coachLaunch.riskAcceptance',
    title: 'coachLaunch.viewRisk',
    link: 'openRisk',
  },
] as const;

export function AgreementsStep({ draft, links }: { draft: VersionedDraft; links: AgreementLinks }) {
  const { t, locale } = useI18n();
  const styles = useStyles();
  const { profile } = useObservableState(draft.state).draft;
  return (
    <>
      <Card>
        <SectionTitle
          icon="shield-checkmark-outline"
          subtitle={t('coachLaunch.reviewAndAgreementDescription')}
          title={t('coachLaunch.reviewAndAgreementTitle')}
          variant="h3"
        />
        <View>
          {AGREEMENTS.map(({ field, label }) => (
            <CheckRow
              key={field}
              checked={profile[field] ?? false}
              label={t(label)}
              onChange={(accepted) => draft.edit('profile', { [field]: accepted })}
            />
          ))}
        </View>
      </Card>
      <Card style={styles.links}>
        {AGREEMENTS.map(({ title, link }) => (
          <LinkRow
            key={link}
            icon="document-text-outline"
            onPress={() => links[link](locale)}
            role="link"
            title={t(title)}
          />
        ))}
      </Card>
      <Notice text={t('coachLaunch.reviewScopeSummary')} />
    </>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  links: { gap: 0, paddingVertical: spacing.space1 },
}));
