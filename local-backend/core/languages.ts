export const LANGUAGES = ['en', 'zh-CN', 'zh-TW'];

export type InThreeLanguages = readonly [english: string, simplified: string, traditional: string];

export function inEachLanguage(write: (language: string) => string): InThreeLanguages {
  return [write('en'), write('zh-CN'), write('zh-TW')];
}

/** Picks the text in a language; English for languages that the product does not have. */
export function inLanguage(language: unknown, [en, zhCn, zhTw]: InThreeLanguages): string {
  if (language === 'zh-TW') return zhTw;
  return language === 'zh-CN' ? zhCn : en;
}
