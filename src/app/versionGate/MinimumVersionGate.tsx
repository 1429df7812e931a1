import { type ReactNode, useState } from 'react';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { StartupScreen } from '@/session/startup/StartupScreen';

import { BlockingVersionScreen } from './BlockingVersionScreen';
import { RecommendedUpdateDialog } from './RecommendedUpdateDialog';
import { useOpenLink } from './useOpenLink';
import { useVersionDecision } from './useVersionDecision';

/** Renders its children only if the release policy allows the installed version. */
export function MinimumVersionGate({ children }: { children: ReactNode }) {
  const { locale, t } = useI18n();
  const { decision, loading, reload } = useVersionDecision(locale);
  const { opening, openFailed, openLink } = useOpenLink();
  const [dismissed, setDismissed] = useState(false);

  if (!decision || (decision.kind === 'configuration_error' && loading)) {
    return <StartupScreen phase="version" previewRole={null} />;
  }
  if (decision.kind === 'configuration_error') {
    return (
      <BlockingVersionScreen
        actionLabel={t('minimumVersion.retry')}
        message={t('minimumVersion.unavailableMessage')}
        onAction={reload}
        title={t('minimumVersion.unavailableTitle')}
      />
    );
  }

  const linkAction = (url: string | undefined) => (url ? () => void openLink(url) : undefined);
  if (decision.kind === 'update_required') {
    const { minimumVersion, storeUrl, directApkUrl } = decision;
    return (
      <BlockingVersionScreen
        actionLabel={t(opening ? 'minimumVersion.openingStore' : 'minimumVersion.openStore')}
        busy={opening}
        errorMessage={openFailed ? t('minimumVersion.storeFailed') : undefined}
        message={fill(t('minimumVersion.updateMessage'), { version: minimumVersion })}
        onAction={() => void openLink(storeUrl)}
        onSecondaryAction={linkAction(directApkUrl)}
        secondaryActionLabel={t('minimumVersion.downloadApk')}
        title={t('minimumVersion.updateTitle')}
      />
    );
  }
  return (
    <>
      {children}
      {decision.kind === 'update_recommended' && !dismissed ? (
        <RecommendedUpdateDialog
          latestVersion={decision.latestVersion}
          onDismiss={() => setDismissed(true)}
          onDownload={linkAction(decision.directApkUrl)}
          onOpenStore={() => void openLink(decision.storeUrl)}
          openFailed={openFailed}
          releaseNote={decision.releaseNote}
        />
      ) : null}
    </>
  );
}
