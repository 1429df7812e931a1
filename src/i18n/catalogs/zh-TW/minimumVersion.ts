import type { MessageCatalog } from '../messageCatalog';

export const minimumVersion: MessageCatalog['minimumVersion'] = {
  checkingTitle: '正在準備 Tarnova',
  checkingHint: '正在快速檢查版本與安全性，你不需要進行任何操作。',
  checking: '正在檢查應用程式版本…',
  checkingLabel: '正在檢查所需的應用程式版本',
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
