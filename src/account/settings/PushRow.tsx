/*
 * Shows the state of push notifications as a settings row, with a control that fits this state.
 * The subtitle and the control are both derived from the same `optIn`, which the parent owns.
 * Depending on it, the control is a spinner, a status that opens the system settings, or a button
 * that enables push or leads to those settings.
 */
import { useI18n } from '@/i18n/I18nProvider';
import type { PushOptInState } from '@/notifications/usePushOptIn';
import { useOneAtATime } from '@/runtime/useOneAtATime';
import { StatusPill } from '@/ui/content/StatusPill';
import { AppButton } from '@/ui/controls/AppButton';
import { AppPressable } from '@/ui/controls/AppPressable';
import { phoneName } from '@/ui/controls/phoneName';
import { useToast } from '@/ui/overlays/ToastProvider';
import { Spinner } from '@/ui/states/Spinner';

import { SettingRow } from './SettingRow';

interface PushRowProps {
  optIn: PushOptInState;
  preferencesLoading: boolean;
}

/**
 * The order matters: a denied permission comes first because nothing else helps until it is
 * lifted. A phone with a denied permission and no vendor channel therefore gets
 * `pushDeniedSubtitle`.
 */
function subtitleOf({ permission, deliveryCapability, enabled }: PushOptInState) {
  if (permission === 'denied') return 'pushDeniedSubtitle';
  if (deliveryCapability.mode === 'vendor_channel_unavailable') {
    return 'pushVendorBestEffortSubtitle';
  }
  return enabled ? 'pushEnabledSubtitle' : 'pushSubtitle';
}

export function PushRow(props: PushRowProps) {
  const { t } = useI18n();
  return (
    <SettingRow
      icon="notifications-outline"
      subtitle={t(`navigation.settings.${subtitleOf(props.optIn)}`)}
      title={t('navigation.settings.pushTitle')}
    >
      <PushControl {...props} />
    </SettingRow>
  );
}

/** Push notifications are enabled here, but can only be disabled in the system settings. */
function PushControl({ optIn, preferencesLoading }: PushRowProps) {
  const { t } = useI18n();
  const toast = useToast();
  const action = useOneAtATime();
  // Comes before the other cases, so that no button is offered for a state that is still loading
  // or being saved.
  if (preferencesLoading || optIn.loading || optIn.saving) return <Spinner />;
  if (optIn.enabled) {
    // Serves as both the visible text and the accessible name. The touch area reaches 11 beyond
    // the pill on each side.
    const status = t('navigation.settings.pushEnabledStatus');
    return (
      <AppPressable
        aria-label={status}
        hitSlop={11}
        onPress={() => void optIn.openSystemSettings()}
      >
        <StatusPill icon="checkmark-circle" label={status} tone="success" />
      </AppPressable>
    );
  }

  const isDenied = optIn.permission === 'denied';
  async function turnOn() {
    // After a denial the button only opens the system settings. No toast follows, because the
    // outcome is not known here.
    if (isDenied) return optIn.openSystemSettings();
    // A result that is not `ok` ends in the general error toast; the subtitle then follows from
    // the permission in `optIn`.
    const { ok } = await optIn.enable();
    if (ok) toast.show(t('navigation.settings.pushEnabledToast'), 'success');
    else toast.show(t('navigation.settings.notificationsSaveError'), 'error');
  }
  return (
    <AppButton
      {...phoneName(t('navigation.settings.pushTitle'), t('navigation.settings.pushSubtitle'))}
      label={t(`navigation.settings.${isDenied ? 'openSystemSettings' : 'enablePush'}`)}
      onPress={() => void action.run(turnOn)}
      size="sm"
    />
  );
}
