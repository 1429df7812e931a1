import type { MessageCatalog } from '../messageCatalog';

export const common: MessageCatalog['common'] = {
  retry: '重试',
  loading: '正在加载…',
  startupEyebrow: '日本滑雪课程',
  startupTitle: '找到最适合你的滑雪教练',
  startupProgressRole: '正在安全核验账号…',
  startupProgressCoach: '正在准备教练工作台…',
  startupProgressLocale: '正在加载语言…',
  startupProgressNavigation: '正在恢复上次安全页面…',
  startupProgressLabel: '应用启动进度',
  startupLocaleErrorTitle: '暂时无法加载语言',
  startupLocaleErrorBody: '你的账号没有发生变化，请重试加载应用语言。',
  startupProgress: '马上开始…',
  appName: 'Tarnova',
  loginOrRegister: '登录或注册',
  back: '返回',
  cancel: '取消',
  close: '关闭',
  done: '完成',
  undo: '撤销',
  logout: '退出登录',
};
