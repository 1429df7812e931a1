/*
 * Maps each contact kind to its icon; the `Record` type makes a kind without an entry fail to
 * compile.
 */
import type { ContactKind } from '@/accountApi/contacts';
import type { IconName } from '@/ui/content/Icon';

export const CONTACT_ICONS: Record<ContactKind, IconName> = {
  email: 'mail-outline',
  phone: 'call-outline',
};
