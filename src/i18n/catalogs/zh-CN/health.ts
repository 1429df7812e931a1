/*
 * Simplified Chinese texts for the app health view.
 */
import type { MessageCatalog } from '../messageCatalog';

/**
 * The type covers the nested color names too.
 */
export const health: MessageCatalog['health'] = {
  title: '应用状态',
  subtitle: '移动端启动组件已接通。',
  localeSection: '语言区域',
  paletteSection: '设计变量',
  sessionSection: 'Supabase 会话',
  loggedOut: '未登录',
  envMissing: '未配置 Supabase 环境',
  color: {
    primary: '主色',
    accent: '强调色',
    warning: '警示色',
  },
};
