/*
 * Simplified Chinese texts for agreeing to the legal documents.
 */
import type { MessageCatalog } from '../messageCatalog';

/**
 * The three document titles must match those of getLegalDocument for zh-CN.
 */
export const agreement: MessageCatalog['agreement'] = {
  title: '服务条款与风险告知',
  termsTitle: '服务条款',
  privacyTitle: '隐私政策',
  riskTitle: '滑雪运动风险告知',
  termsContent: '正文取自统一维护的法律文件清单。',
  riskContent: '正文取自统一维护的法律文件清单。',
  privacyContent: '正文取自统一维护的法律文件清单。',
  unavailable: '法律文件暂时无法显示，请稍后重试。',
  scrollToContinue: '请滑动到底部，阅读全文。',
  iHaveRead: '我已阅读并同意以上全部内容。',
  confirm: '确认并继续',
};
