/**
 * Builds a small HTML page with one sentence and a link back to the app, in one of three
 * languages. The locale selects a set of texts, and the second argument selects the sentence used
 * as both title and heading.
 */
const TEXTS = {
  en: {
    confirmed: 'Address confirmed',
    expired: 'This link has expired or was used before',
    missing: 'This page of the web site does not exist yet',
    back: 'Return to the app',
  },
  'zh-CN': {
    confirmed: '邮箱地址已确认',
    expired: '链接已过期，或已被使用过',
    missing: '网站的这个页面尚未上线',
    back: '返回应用',
  },
  'zh-TW': {
    confirmed: '電子郵件地址已確認',
    expired: '連結已過期，或已使用過',
    missing: '網站的這個頁面尚未上線',
    back: '返回應用程式',
  },
};

/** A page of the product's web site that is not part of the app: one sentence, and a link back. */
export function sitePage(locale: string, text: 'confirmed' | 'expired' | 'missing'): string {
  // Any other locale, such as 'fr', gets the English page.
  const language = locale === 'zh-CN' || locale === 'zh-TW' ? locale : 'en';
  // The argument is itself the key: 'missing' takes that text as the title.
  const { [text]: title, back } = TEXTS[language];
  return `<!doctype html>
<html lang="${language}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>
  body { display: grid; place-content: center; gap: 24px; min-height: 90vh; margin: 16px;
         font: 18px system-ui, sans-serif; text-align: center; color: #1f2937; }
  a { color: #1d4ed8; }
</style>
<h1>${title}</h1>
<a href="/">${back}</a>
</html>`;
}
