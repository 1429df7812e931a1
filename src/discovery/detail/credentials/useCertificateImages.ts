/*
 * Keeps the shown and loading state of the certificate pictures and requests their addresses at
 * the first showing. The addresses are stored in the coach through `change`, not in this hook.
 */
import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { useToast } from '@/ui/overlays/ToastProvider';

import { fetchMobileCoachCertificateImageUrls } from '../../api/coachDetailApi';
import type { CoachCertification } from '../../coachDetailTypes';
import type { ChangeCoach } from '../useCoachDetail';
import { withCertificateImages } from './credentialRules';

/** Whether the pictures of certificates are shown. Requests their addresses when first shown. */
export function useCertificateImages(coachId: string, change: ChangeCoach) {
  const { t } = useI18n();
  const { show } = useToast();
  const [shown, setShown] = useState(false);
  const [loading, setLoading] = useState(false);

  async function load() {
    setLoading(true);
    const addresses = await fetchMobileCoachCertificateImageUrls(coachId);
    setLoading(false);
    // An empty result leaves the coach unchanged, so hiding and showing the pictures again makes a
    // new request.
    if (addresses.size === 0) return show(t('search.detailCertificateImageLoadFailed'), 'error');
    // Works on the coach as it is after the wait, not on the one from the time of the press.
    change(
      (coach) =>
        coach && {
          ...coach,
          certifications: withCertificateImages(coach.certifications, addresses),
        },
    );
  }

  function toggle(certifications: readonly CoachCertification[]) {
    trackMobileEvent('coach_detail_certificate_images_toggle', { coachId, expanded: !shown });
    setShown(!shown);
    const isKnown = certifications.some(({ fileUrl }) => fileUrl);
    // `shown` still has its value from before the press here, so `!shown` means that the pictures
    // are being opened.
    if (!shown && !isKnown && !loading) void load();
  }

  return { shown, loading, toggle };
}

export type CertificateImages = ReturnType<typeof useCertificateImages>;
