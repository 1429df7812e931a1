import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';

import type { CertificateActions } from './CertificateActions';
import type { CertificateQueue } from './CertificateQueue';
import { PendingCertificateRow } from './PendingCertificateRow';
import { UploadedCertificateRow } from './UploadedCertificateRow';

interface CertificateListProps {
  queue: CertificateQueue;
  actions: CertificateActions;
  uploadedIds: readonly string[];
}

export function CertificateList({ queue, actions, uploadedIds }: CertificateListProps) {
  const { t } = useI18n();
  const { entries } = useObservableState(queue.state);
  const { picking, deleting } = useObservableState(actions.state);
  const uploading = entries.some(({ status }) => status === 'uploading');
  const failedCount = entries.filter(({ status }) => status === 'failed').length;
  const idleLabel = uploading ? 'coachLaunch.uploading' : 'coachLaunch.addCertificate';
  return (
    <>
      <AppButton
        label={t(picking ? 'coachLaunch.preparingCertificate' : idleLabel)}
        loading={picking || uploading}
        onPress={() => void actions.pickCertificate()}
        variant="secondary"
      />
      <AppText color="textSecondary" variant="caption">
        {t('coachLaunch.certificateFormats')}
      </AppText>
      {failedCount > 1 ? (
        <AppButton
          label={fill(t('coachLaunch.clearFailedCertificates'), { count: failedCount })}
          onPress={actions.clearFailedCertificates}
          size="sm"
          variant="secondary"
        />
      ) : null}
      {entries
        .filter(({ status }) => status !== 'uploaded')
        .map((entry) => (
          <PendingCertificateRow key={entry.id} actions={actions} entry={entry} />
        ))}
      {uploadedIds.map((assetId, index) => (
        <UploadedCertificateRow
          key={assetId}
          actions={actions}
          assetId={assetId}
          deleting={deleting.includes(assetId)}
          index={index}
          uri={entries.find(({ serverAssetId }) => serverAssetId === assetId)?.uri}
        />
      ))}
    </>
  );
}
