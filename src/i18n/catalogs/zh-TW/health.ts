/*
 * Traditional Chinese texts for the app health view.
 */
import type { MessageCatalog } from '../messageCatalog';

/**
 * A missing color name is a compile error too.
 */
export const health: MessageCatalog['health'] = {
  title: '應用程式狀態',
  subtitle: '行動版啟動元件已接通。',
  localeSection: '語系',
  paletteSection: '設計變數',
  sessionSection: 'Supabase 工作階段',
  loggedOut: '未登入',
  envMissing: '尚未設定 Supabase 環境',
  color: {
    primary: '主色',
    accent: '強調色',
    warning: '警示色',
  },
};
