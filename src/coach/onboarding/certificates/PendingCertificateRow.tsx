/*
 * Draws one picked certificate that is waiting, uploading or failed, with the buttons that fit its
 * status. statusOf turns the entry into an icon, a tone and a text, and the component adds a
 * progress bar during the upload or a retry or replace button after a failure. The row keeps no
 * state of its own: a press calls an action with the entry id, and the outcome comes back as a new
 * entry prop.
 */
import { memo } from 'react';
import { View } from 'react-native';

import { fill } from '@/i18n/fill';
import { type Translate, useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon, type IconName } from '@/ui/content/Icon';
import { AppButton } from '@/ui/controls/AppButton';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { ProgressBar } from '@/ui/states/ProgressBar';
import { type Tone, toneColors } from '@/ui/theme';

import { FileRow } from '../common/FileRow';
import { Thumbnail } from '../common/Thumbnail';
import type { CertificateActions } from './CertificateActions';
import { certificateFailureCanRetry, FAILURE_TEXTS } from './certificateFailure';
import type { PendingCertificateUpload } from './pendingUpload';

/**
 * A failed entry without a failure kind is described as a server failure.
 * certificateFailureCanRetry has the same default, so the text and the button agree.
 */
function statusOf(
  { status, progress, failure = 'server' }: PendingCertificateUpload,
  t: Translate,
): { icon: IconName; tone: Tone; text: string } {
  switch (status) {
    case 'failed':
      return { icon: 'alert-circle', tone: 'danger', text: t(FAILURE_TEXTS[failure]) };
    case 'waiting_network': {
      const text = t('coachLaunch.certificateWaitingNetwork');
      return { icon: 'cloud-offline-outline', tone: 'warning', text };
    }
    case 'uploading': {
      // Progress is a share from 0 to 1, so 0.456 reads as 46 here, while the bar in the row gets
      // the unrounded 45.6.
      const percent = { progress: Math.round(progress * 100) };
      const text = fill(t('coachLaunch.certificateUploadingProgress'), percent);
      return { icon: 'cloud-upload-outline', tone: 'info', text };
    }
    // A selected entry ends up here, between being added to the queue and the start of its upload.
    default:
      return { icon: 'time-outline', tone: 'info', text: t('coachLaunch.preparingCertificate') };
  }
}

interface PendingCertificateRowProps {
  entry: PendingCertificateUpload;
  actions: CertificateActions;
}

/**
 * The queue keeps the object of an entry that it does not change. Progress on one upload therefore
 * leaves the other rows with equal props, and memo skips them as long as actions stays the same
 * object.
 */
export const PendingCertificateRow = memo(function PendingCertificateRow({
  entry,
  actions,
}: PendingCertificateRowProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const { icon, tone, text } = statusOf(entry, t);
  const color = toneColors[tone].text;
  const uploading = entry.status === 'uploading';
  // Decides what the button of a failed entry does: upload the same photo again, or pick another
  // one that takes over this entry's id and place in the list.
  const canRetry = certificateFailureCanRetry(entry.failure);
  return (
    <FileRow
      buttons={
        <IconButton
          icon={uploading ? 'close-circle-outline' : 'trash-outline'}
          label={t(
            uploading
              ? 'coachLaunch.cancelCertificateUpload'
              : 'coachLaunch.removeFailedCertificate',
          )}
          onPress={() => actions.removePendingCertificate(entry.id)}
        />
      }
      picture={
        <Thumbnail
          icon="image-outline"
          label={t('coachLaunch.certificatePreview')}
          uri={entry.uri}
        />
      }
      title={entry.fileName}
    >
      <View style={styles.status}>
        <Icon color={color} name={icon} size={16} />
        <AppText style={[styles.text, { color }]} variant="caption">
          {text}
        </AppText>
      </View>
      {uploading ? <ProgressBar label={entry.fileName} percent={entry.progress * 100} /> : null}
      {entry.status === 'failed' ? (
        <AppButton
          label={t(canRetry ? 'common.retry' : 'coachLaunch.replaceCertificate')}
          onPress={() =>
            void (canRetry ? actions.retry(entry.id) : actions.pickCertificate(entry.id))
          }
          size="sm"
          style={styles.button}
          variant="secondary"
        />
      ) : null}
    </FileRow>
  );
});

const useStyles = createStyles(({ spacing }) => ({
  status: { flexDirection: 'row', gap: spacing.space1 },
  text: { flex: 1 },
  button: { alignSelf: 'flex-start', maxWidth: '100%' },
}));
