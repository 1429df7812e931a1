/*
 * Traditional Chinese texts for agreeing to the legal documents.
 */
import type { MessageCatalog } from '../messageCatalog';

/**
 * The three document titles must match those of getLegalDocument for zh-TW.
 */
export const agreement: MessageCatalog['agreement'] = {
  title: '服務條款與風險告知',
  termsTitle: '服務條款',
  privacyTitle: '隱私權政策',
  riskTitle: '滑雪運動風險告知',
  termsContent: '內文取自統一維護的法律文件清單。',
  riskContent: '內文取自統一維護的法律文件清單。',
  privacyContent: '內文取自統一維護的法律文件清單。',
  unavailable: '法律文件暫時無法顯示，請稍後再試。',
  scrollToContinue: '請捲動到最下方，閱讀完整內容。',
  iHaveRead: '我已閱讀並同意以上所有內容。',
  confirm: '確認並繼續',
};
