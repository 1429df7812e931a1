/*
 * Draws one certificate that the server already has, with a button that passes its asset id to the
 * delete action. The action itself asks for confirmation, so the row calls it directly.
 */
import { memo } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { StatusPill } from '@/ui/content/StatusPill';
import { IconButton } from '@/ui/controls/IconButton';
import { useTheme } from '@/ui/theme';

import { FileRow } from '../common/FileRow';
import { Thumbnail } from '../common/Thumbnail';
import type { CertificateActions } from './CertificateActions';

interface UploadedCertificateRowProps {
  assetId: string;
  /**
   * Counts from 0. The title adds one, so index 0 is shown as number 1, while the delete action
   * gets the unchanged value for its telemetry event.
   */
  index: number;
  /**
   * Only known on the device that uploaded the certificate, because the server never returns the
   * image.
   */
  uri: string | undefined;
  /**
   * Disables the button, so that a second press cannot ask to delete the same asset again.
   */
  deleting: boolean;
  actions: CertificateActions;
}

export const UploadedCertificateRow = memo(function UploadedCertificateRow({
  assetId,
  index,
  uri,
  deleting,
  actions,
}: UploadedCertificateRowProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  return (
    <FileRow
      buttons={
        <IconButton
          color={colors.danger}
          disabled={deleting}
          icon={deleting ? 'hourglass-outline' : 'trash-outline'}
          label={t('coachLaunch.deleteCertificate')}
          onPress={() => void actions.deleteUploadedCertificate(assetId, index)}
        />
      }
      picture={<Thumbnail icon="document-text-outline" uri={uri} />}
      title={`${t('coachLaunch.certificate')} ${index + 1}`}
    >
      <StatusPill
        icon="checkmark-circle"
        label={t('coachLaunch.certificateUploaded')}
        tone="success"
      />
    </FileRow>
  );
});
