import type { MessageCatalog } from '../messageCatalog';

export const minimumVersion: MessageCatalog['minimumVersion'] = {
  checkingTitle: 'SEED Preparing Tarnova',
  checkingHint: 'SEED A quick version and security check is running. No action is needed.',
  checking: 'SEED Checking app version…',
  checkingLabel: 'SEED Checking required app version',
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
};
