/*
 * Traditional Chinese currency labels, with names that distinguish the two ¥ currencies.
 */
import type { MessageCatalog } from '../messageCatalog';

export const currency: MessageCatalog['currency'] = {
  label: '顯示幣別',
  description: '僅用於顯示價格，實際付款以訂單幣別為準。',
  JPY: '日圓 ¥',
  USD: '美元 US$',
  EUR: '歐元 €',
  CNY: '人民幣 ¥',
  TWD: '新台幣 NT$',
  HKD: '港幣 HK$',
};
