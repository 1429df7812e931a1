/*
 * Builds the section about a coach's identity and certifications. The certifications are listed in
 * the groups from `credentialGroups`, and their pictures follow behind a toggle. The state of that
 * toggle lives in `images`, which the parent passes in; pressing it hands over the current
 * certifications, so that the hook can tell whether addresses must still be requested. Loaded
 * addresses come back through `coach`, which renders the grid again.
 */
import { View } from 'react-native';

import { type Translate, useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';

import type { MobileCoachDetail } from '../../coachDetailTypes';
import { PageSection } from '../sections/PageSection';
import { TextToggle } from '../TextToggle';
import { CertificateImageGrid } from './CertificateImageGrid';
import { CertificationRow } from './CertificationRow';
import { credentialGroups } from './credentialRules';
import type { CertificateImages } from './useCertificateImages';

interface CredentialsSectionProps {
  coach: MobileCoachDetail;
  /**
   * Owned by the caller, so the shown and loading state does not depend on this section staying
   * mounted.
   */
  images: CertificateImages;
}

/** The coach's credentials that the platform has verified. */
export function CredentialsSection({ coach, images }: CredentialsSectionProps) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const { certifications, showCertificateImages } = coach;
  // Zero selects the subtitle for a coach without credentials; the identity notice below is shown
  // in either case.
  const { verifiedCertificateCount: count } = coach.trustSummary;
  // `hasImage` says that a picture exists before its address is known. Testing `fileUrl` here
  // would hide the toggle for good, because the addresses are requested by pressing it.
  const hasImages = showCertificateImages && certifications.some(({ hasImage }) => hasImage);
  return (
    <PageSection
      subtitle={
        count
          ? textForCount(t, locale, 'search.detailTrustBody', { count })
          : t('search.detailTrustNoCredentialsBody')
      }
      title={t('search.detailTrustTitle')}
    >
      <Notice
        icon="shield-checkmark"
        text={t('search.detailIdentityVerifiedBody')}
        title={t('search.detailIdentityVerifiedTitle')}
      />
      {credentialGroups(coach).map((group) => (
        <View key={group.title} style={styles.group}>
          <AppText color="textSecondary" style={styles.title} variant="caption">
            {t(group.title)}
          </AppText>
          {group.certifications.map((certification) => (
            <CertificationRow key={certification.displayKey} certification={certification} />
          ))}
        </View>
      ))}
      {hasImages ? (
        <TextToggle
          busy={images.loading}
          expanded={images.shown}
          label={imagesLabel(t, images)}
          onPress={() => images.toggle(certifications)}
        />
      ) : null}
      {hasImages && images.shown ? <CertificateImageGrid certifications={certifications} /> : null}
    </PageSection>
  );
}

/**
 * Loading takes precedence: the first press sets `shown` at once, so without this order the label
 * would offer to hide pictures that have not arrived.
 */
function imagesLabel(t: Translate, { loading, shown }: CertificateImages): string {
  if (loading) return t('common.loading');
  return t(shown ? 'search.detailHideCertificateImages' : 'search.detailViewCertificateImages');
}

const useStyles = createStyles(({ spacing }) => ({
  group: { gap: spacing.space2 },
  title: { fontWeight: '700' },
}));
