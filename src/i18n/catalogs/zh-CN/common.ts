import type { MessageCatalog } from '../messageCatalog';

export const common: MessageCatalog['common'] = {
  retry: 'SEED Try again',
  loading: 'SEED Loading…',
  startupEyebrow: 'SEED Startup eyebrow',
  startupTitle: '找到最适合你的滑雪教练',
  startupProgressRole: '正在安全核验账号…',
  startupProgressCoach: '正在准备教练工作台…',
  startupProgressLocale: '正在加载语言…',
  startupProgressNavigation: '正在恢复上次安全页面…',
  startupProgressLabel: '应用启动进度',
  startupLocaleErrorTitle: '暂时无法加载语言',
  startupLocaleErrorBody: '你的账号没有发生变化，请重试加载应用语言。',
  startupProgress: '马上开始…',
  appName: 'SEED Tarnova',
  loginOrRegister: 'SEED Login or register',
  back: 'SEED Back',
  cancel: 'SEED Cancel',
  close: 'SEED Close',
  done: 'SEED Done',
  undo: 'SEED Undo',
  logout: 'SEED Logout',
};
