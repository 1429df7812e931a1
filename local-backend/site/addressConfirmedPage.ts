/**
 * Builds a complete HTML page in one of three languages that tells whether an address was
 * confirmed, with a link back to the app. The texts are chosen first, then inserted into one
 * template.
 */
const TEXTS = {
  en: {
    confirmed: 'Address confirmed',
    expired: 'This link has expired or was used before',
    back: 'Return to the app',
  },
  'zh-CN': {
    confirmed: '邮箱地址已确认',
    expired: '链接已过期，或已被使用过',
    back: '返回应用',
  },
  'zh-TW': {
    confirmed: '電子郵件地址已確認',
    expired: '連結已過期，或已使用過',
    back: '返回應用程式',
  },
};

/** The web page that the confirmation link in a registration e-mail leads to. */
export function addressConfirmedPage(locale: string, isConfirmed: boolean): string {
  // Other locales, such as 'ja', fall back to English. Only one of these three values reaches the
  // lang attribute, not the argument itself.
  const language = locale === 'zh-CN' || locale === 'zh-TW' ? locale : 'en';
  const { confirmed, expired, back } = TEXTS[language];
  const title = isConfirmed ? confirmed : expired;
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
