/*
 * Only the label is in Simplified Chinese; each language names itself.
 */
import type { MessageCatalog } from '../messageCatalog';

export const language: MessageCatalog['language'] = {
  label: '语言',
  en: 'English',
  'zh-CN': '简体中文',
  'zh-TW': '繁體中文',
};
