import { useEffect, useId, useMemo } from 'react';

import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { useObservableState } from '@/runtime/ObservableState';

import { MarketingConsent, type PreferenceNotice } from './optIn/MarketingConsent';

interface NotificationPreferencesOptions {
  userId: string | null;
  locale: string;
  onNotice: (notice: PreferenceNotice) => void;
}

interface NotificationPreferencesState {
  marketingEmail: boolean;
  loading: boolean;
  isSaving: (preference: 'marketing') => boolean;
  toggleMarketing: (value: boolean) => Promise<void>;
}

/** The user's consent to marketing e-mail. */
export function useNotificationPreferences({
  userId,
  locale,
  onNotice,
}: NotificationPreferencesOptions): NotificationPreferencesState {
  const consent = useMemo(() => new MarketingConsent(userId), [userId]);
  useEffect(() => consent.show(), [consent]);
  const key = `notification-preferences:${useId()}`;
  useEffect(() => mobileNetworkRuntime.subscribeForeground(key, consent.recover), [consent, key]);
  const { marketingEmail, loading, saving } = useObservableState(consent.state);
  return {
    marketingEmail,
    loading,
    isSaving: () => saving,
    async toggleMarketing(value) {
      const notice = await consent.change(value, locale);
      if (notice) onNotice(notice);
    },
  };
}
