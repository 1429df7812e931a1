/*
 * Simplified Chinese currency labels, with the currency's name instead of its code.
 */
import type { MessageCatalog } from '../messageCatalog';

export const currency: MessageCatalog['currency'] = {
  label: '显示币种',
  description: '仅用于显示价格，实际支付以订单币种为准。',
  JPY: '日元 ¥',
  USD: '美元 US$',
  EUR: '欧元 €',
  CNY: '人民币 ¥',
  TWD: '新台币 NT$',
  HKD: '港币 HK$',
};
