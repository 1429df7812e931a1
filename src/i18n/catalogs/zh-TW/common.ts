import type { MessageCatalog } from '../messageCatalog';

export const common: MessageCatalog['common'] = {
  retry: '重試',
  loading: '載入中…',
  startupEyebrow: '日本滑雪課程',
  startupTitle: '找到最適合你的滑雪教練',
  startupProgressRole: '正在安全核驗帳號…',
  startupProgressCoach: '正在準備教練工作台…',
  startupProgressLocale: '正在載入語言…',
  startupProgressNavigation: '正在恢復上次安全頁面…',
  startupProgressLabel: '應用程式啟動進度',
  startupLocaleErrorTitle: '暫時無法載入語言',
  startupLocaleErrorBody: '你的帳號沒有發生變化，請重試載入應用程式語言。',
  startupProgress: '馬上開始…',
  appName: 'Tarnova',
  loginOrRegister: '登入或註冊',
  back: '返回',
  cancel: '取消',
  close: '關閉',
  done: '完成',
  undo: '復原',
  logout: '登出',
};
