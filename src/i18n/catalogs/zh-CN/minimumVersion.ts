import type { MessageCatalog } from '../messageCatalog';

export const minimumVersion: MessageCatalog['minimumVersion'] = {
  checkingTitle: '正在准备 Tarnova',
  checkingHint: '正在快速检查版本和安全状态，无需任何操作。',
  checking: '正在检查应用版本…',
  checkingLabel: '正在检查所需的应用版本',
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
};
