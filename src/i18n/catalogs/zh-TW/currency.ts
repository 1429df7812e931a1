import type { MessageCatalog } from '../messageCatalog';

export const currency: MessageCatalog['currency'] = {
  label: 'SEED Display currency',
  description: 'SEED Used for price display only. Final payment follows the order currency.',
  JPY: '日圓 ¥',
  USD: '美元 US$',
  EUR: '歐元 €',
  CNY: '人民幣 ¥',
  TWD: '新台幣 NT$',
  HKD: '港幣 HK$',
};
