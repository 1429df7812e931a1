import type { Locale } from './locales';

/**
 * The texts that may be shown before a catalog has loaded: the start-up screen, the language error
 * and the version gate. The catalogs include them, so they do not change when a catalog arrives.
 */
export const BUILT_IN_STARTUP_TEXTS = {
  en: {
    common: {
      startupTitle: 'Find the ski coach who fits you best.',
      startupProgress: 'Almost there…',
      startupProgressRole: 'Checking your account securely…',
      startupProgressCoach: 'Preparing your coach workspace…',
      startupProgressLocale: 'Loading your language…',
      startupProgressNavigation: 'Restoring your last safe page…',
      startupProgressLabel: 'App startup progress',
      startupLocaleErrorTitle: 'Language could not be loaded',
      startupLocaleErrorBody: 'Your account is unchanged. Try loading the app language again.',
    },
    minimumVersion: {
      updateTitle: 'Update required',
      updateMessage: 'Tarnova {version} or later is required to continue.',
      recommendedTitle: 'A new version is available',
      recommendedMessage: 'Update to Tarnova {version} for the latest improvements.',
      downloadApk: 'Download Android APK',
      later: 'Later',
      openStore: 'Open app store',
      openingStore: 'Opening app store…',
      storeFailed: 'The app store could not be opened. Check your device settings and try again.',
      unavailableTitle: 'Version check unavailable',
      unavailableMessage:
        'We could not verify the required app version. Check your connection and try again.',
      retry: 'Retry version check',
    },
  },
  'zh-CN': {
    common: {
      startupTitle: '找到最适合你的滑雪教练',
      startupProgress: '马上开始…',
      startupProgressRole: '正在安全核验账号…',
      startupProgressCoach: '正在准备教练工作台…',
      startupProgressLocale: '正在加载语言…',
      startupProgressNavigation: '正在恢复上次安全页面…',
      startupProgressLabel: '应用启动进度',
      startupLocaleErrorTitle: '暂时无法加载语言',
      startupLocaleErrorBody: '你的账号没有发生变化，请重试加载应用语言。',
    },
    minimumVersion: {
      updateTitle: '需要更新',
      updateMessage: '需要更新至 Tarnova {version} 或更高版本才能继续。',
      recommendedTitle: '发现新版本',
      recommendedMessage: '更新至 Tarnova {version}，获取最新改进。',
      downloadApk: '下载 Android APK',
      later: '稍后',
      openStore: '打开应用商店',
      openingStore: '正在打开应用商店…',
      storeFailed: '无法打开应用商店。请检查设备设置后重试。',
      unavailableTitle: '暂时无法检查版本',
      unavailableMessage: '无法确认所需版本。请检查网络连接后重试。',
      retry: '重新检查版本',
    },
  },
  'zh-TW': {
    common: {
      startupTitle: '找到最適合你的滑雪教練',
      startupProgress: '馬上開始…',
      startupProgressRole: '正在安全核驗帳號…',
      startupProgressCoach: '正在準備教練工作台…',
      startupProgressLocale: '正在載入語言…',
      startupProgressNavigation: '正在恢復上次安全頁面…',
      startupProgressLabel: '應用程式啟動進度',
      startupLocaleErrorTitle: '暫時無法載入語言',
      startupLocaleErrorBody: '你的帳號沒有發生變化，請重試載入應用程式語言。',
    },
    minimumVersion: {
      updateTitle: '需要更新',
      updateMessage: '需要更新至 Tarnova {version} 或更高版本才能繼續。',
      recommendedTitle: '發現新版本',
      recommendedMessage: '更新至 Tarnova {version}，取得最新改進。',
      downloadApk: '下載 Android APK',
      later: '稍後',
      openStore: '開啟應用程式商店',
      openingStore: '正在開啟應用程式商店…',
      storeFailed: '無法開啟應用程式商店。請檢查裝置設定後重試。',
      unavailableTitle: '暫時無法檢查版本',
      unavailableMessage: '無法確認所需版本。請檢查網路連線後重試。',
      retry: '重新檢查版本',
    },
  },
} satisfies Record<Locale, Record<string, Record<string, string>>>;

/** The label of the retry button when no catalog could be loaded. */
export const RETRY_TEXTS: Record<Locale, string> = {
  en: 'Try again',
  'zh-CN': '重试',
  'zh-TW': '重試',
};

/** Shown after an error that may have come from the language itself, so they are in English only. */
export const EMERGENCY_TEXTS = {
  title: 'Tarnova is temporarily unavailable',
  message: 'Restart this screen. No technical details have been shared.',
  retry: RETRY_TEXTS.en,
};
