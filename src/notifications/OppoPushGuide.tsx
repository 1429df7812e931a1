import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { LinkRow } from '@/ui/controls/LinkRow';
import { phoneName } from '@/ui/controls/phoneName';
import { TextButton } from '@/ui/controls/TextButton';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { Notice } from '@/ui/states/Notice';

import { GuideSteps } from './vendorGuide/GuideSteps';

const TEXTS = 'navigation.settings.oppoPushGuide';

interface OppoPushGuideProps {
  /** The device's maker. */
  vendor: string | null;
  onOpenSystemSettings: () => Promise<void>;
}

export function hasOppoPushGuide(vendor: string | null): boolean {
  return /oppo/i.test(vendor ?? '');
}

/** A row and its sheet: what an OPPO phone must be told for pushes to arrive. Nothing on others. */
export function OppoPushGuide({ vendor, onOpenSystemSettings }: OppoPushGuideProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const [isOpen, setIsOpen] = useState(false);
  if (!hasOppoPushGuide(vendor)) return null;

  const close = () => setIsOpen(false);
  function open() {
    setIsOpen(true);
    trackMobileEvent('push_vendor_guide_opened', { vendor: 'oppo' });
  }
  function openSettings() {
    trackMobileEvent('push_vendor_settings_opened', { vendor: 'oppo' });
    void onOpenSystemSettings();
  }
  return (
    <>
      <LinkRow
        {...phoneName(t(`${TEXTS}.action`), t(`${TEXTS}.entryBody`))}
        icon="flash-outline"
        onPress={open}
        subtitle={t(`${TEXTS}.entryBody`)}
        title={t(`${TEXTS}.entryTitle`)}
        tone="warning"
        trailing={
          <AppText color="primary" style={styles.action} variant="caption">
            {t(`${TEXTS}.action`)}
          </AppText>
        }
      />
      <BottomSheet
        closeButton
        closeLabel={t('common.cancel')}
        footer={
          <>
            <AppButton label={t(`${TEXTS}.openSettings`)} onPress={openSettings} />
            <TextButton label={t('common.done')} onPress={close} quiet />
          </>
        }
        footerDirection="column"
        icon="notifications-outline"
        maxHeightShare={0.88}
        onClose={close}
        subtitle={t(`${TEXTS}.subtitle`)}
        title={t(`${TEXTS}.title`)}
        visible={isOpen}
      >
        <GuideSteps />
        <Notice text={t(`${TEXTS}.note`)} tone="neutral" />
      </BottomSheet>
    </>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  action: { maxWidth: '22%', marginRight: -spacing.space2, fontWeight: '700', textAlign: 'right' },
}));
