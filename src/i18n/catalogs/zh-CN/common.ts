/*
 * Holds Simplified Chinese texts for general use, partly taken from startupTexts.ts.
 */
import { BUILT_IN_STARTUP_TEXTS, RETRY_TEXTS } from '../../startupTexts';
import type { MessageCatalog } from '../messageCatalog';

/**
 * The compiler does not report surplus keys that come in through the spread.
 */
export const common: MessageCatalog['common'] = {
  ...BUILT_IN_STARTUP_TEXTS['zh-CN'].common,
  retry: RETRY_TEXTS['zh-CN'],
  loading: '正在加载…',
  startupEyebrow: '日本滑雪课程',
  appName: 'Tarnova',
  loginOrRegister: '登录或注册',
  back: '返回',
  cancel: '取消',
  close: '关闭',
  done: '完成',
  undo: '撤销',
  refresh: '刷新',
  logout: '退出登录',
  choosePhotoAgain: '请重新选择照片。',
  reopenAppForPhotos: '暂时无法打开相册。请关闭应用后重新打开，再选择照片。',
};
