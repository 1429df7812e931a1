/** Other names by which learners may search for a language that has no option of its own. */
const NAMES: Record<string, string> = {
  Cantonese: '粤语 粵語 广东话 廣東話',
  French: '法语 法語 français',
  German: '德语 德語 deutsch',
  Italian: '意大利语 義大利語 italiano',
  Japanese: '日语 日語 日文 日本語',
  Korean: '韩语 韓語 한국어',
};

export const languageWords = (language: string) => `${language} ${NAMES[language] ?? ''}`;
