/**
 * Names each language in itself, so only the label is translated.
 */
export const language = {
  label: 'Language',
  en: 'English',
  'zh-CN': '简体中文',
  'zh-TW': '繁體中文',
};
