/*
 * Holds Traditional Chinese texts for general use, partly taken from startupTexts.ts.
 */
import { BUILT_IN_STARTUP_TEXTS, RETRY_TEXTS } from '../../startupTexts';
import type { MessageCatalog } from '../messageCatalog';

/**
 * The spread stays first so that the texts below it take precedence.
 */
export const common: MessageCatalog['common'] = {
  ...BUILT_IN_STARTUP_TEXTS['zh-TW'].common,
  retry: RETRY_TEXTS['zh-TW'],
  loading: '載入中…',
  startupEyebrow: '日本滑雪課程',
  appName: 'Tarnova',
  loginOrRegister: '登入或註冊',
  back: '返回',
  cancel: '取消',
  close: '關閉',
  done: '完成',
  undo: '復原',
  refresh: '重新整理',
  logout: '登出',
  choosePhotoAgain: '請重新選擇照片。',
  reopenAppForPhotos: '目前無法開啟相簿。請關閉應用程式後重新開啟，再選擇照片。',
};
