import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { TextButton } from '@/ui/controls/TextButton';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { Notice } from '@/ui/states/Notice';

import { GuideEntry } from './vendorGuide/GuideEntry';
import { GuideSteps } from './vendorGuide/GuideSteps';

const TEXTS = 'navigation.settings.oppoPushGuide';

interface OppoPushGuideProps {
  /** The manufacturer of the device. */
  vendor: string | null;
  onOpenSystemSettings: () => Promise<void>;
}

export function hasOppoPushGuide(vendor: string | null): boolean {
  return /oppo/i.test(vendor ?? '');
}

/**
 * A row that opens a sheet with the settings that OPPO phones need for push notifications. Renders
 * nothing on other phones.
 */
export function OppoPushGuide({ vendor, onOpenSystemSettings }: OppoPushGuideProps) {
  const { t } = useI18n();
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
      <GuideEntry onPress={open} />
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
        title={t(`${TEXTS}.title`)}
        visible={isOpen}
      >
        <AppText color="textSecondary" variant="small">
          {t(`${TEXTS}.subtitle`)}
        </AppText>
        <GuideSteps />
        <Notice text={t(`${TEXTS}.note`)} tone="neutral" />
      </BottomSheet>
    </>
  );
}
