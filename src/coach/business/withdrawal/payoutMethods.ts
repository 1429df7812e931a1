/*
 * Gives each payout method its icon and label key; the Record type rejects a method that has no
 * entry here.
 */
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import type { IconName } from '@/ui/content/Icon';

import type { PayoutMethod } from '../records/walletRecords';

export const PAYOUT_METHODS: Record<PayoutMethod, { icon: IconName; label: MessageKey }> = {
  bank_transfer: { icon: 'business-outline', label: 'coachWallet.bankTransfer' },
  cash_pickup: { icon: 'cash-outline', label: 'coachWallet.cashPickup' },
};
