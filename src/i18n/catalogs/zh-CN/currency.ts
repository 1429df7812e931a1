import type { MessageCatalog } from '../messageCatalog';

export const currency: MessageCatalog['currency'] = {
  label: 'SEED Display currency',
  description: 'SEED Used for price display only. Final payment follows the order currency.',
  JPY: '日元 ¥',
  USD: '美元 US$',
  EUR: '欧元 €',
  CNY: '人民币 ¥',
  TWD: '新台币 NT$',
  HKD: '港币 HK$',
};
