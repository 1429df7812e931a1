import { Platform } from 'react-native';

import { BILIBILI, YOUTUBE } from '@/discovery/videoSites';
import { useI18n } from '@/i18n/I18nProvider';
import { openUrl } from '@/platform/openUrl';
import { useToast } from '@/ui/overlays/ToastProvider';

export const VIDEO_PLATFORM_KEYS = ['youtube', 'bilibili'] as const;
export type VideoPlatformKey = (typeof VIDEO_PLATFORM_KEYS)[number];

export const VIDEO_PLATFORMS = {
  youtube: {
    name: 'YouTube',
    icon: 'logo-youtube',
    openLabel: 'coachLaunch.openYouTubeApp',
    host: YOUTUBE.web,
  },
  bilibili: {
    name: 'Bilibili',
    icon: 'tv-outline',
    openLabel: 'coachLaunch.openBilibiliApp',
    host: BILIBILI.web,
  },
} as const;

/**
 * Opens the platform's app, or its website if the app is not installed. Rejects if neither opens.
 */
function openVideoPlatform(key: VideoPlatformKey): Promise<void> {
  const openHomePage = () => openUrl(`https://${VIDEO_PLATFORMS[key].host}/`);
  // A browser does not report whether an app opened the link, so the web version uses the website.
  return Platform.OS === 'web' ? openHomePage() : openUrl(`${key}://`).catch(openHomePage);
}

export function useOpenVideoPlatform() {
  const { t } = useI18n();
  const { show } = useToast();
  return (key: VideoPlatformKey) => {
    openVideoPlatform(key).catch(() => show(t('coachLaunch.videoPlatformOpenFailed'), 'error'));
  };
}
