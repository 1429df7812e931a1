import { useMemo } from 'react';

import { keyFor, textForCode } from '@/i18n/codeTexts';
import { type Translate, useI18n } from '@/i18n/I18nProvider';

/** Returns functions that translate the keys and codes from the display state and the server. */
export function makeOrderCopy(t: Translate) {
  const below = (prefix: string) => (key: string) => t(keyFor(prefix, key));
  return {
    statusLabel: below('orders.status.'),
    statusDesc: below('orders.desc.'),
    timelineLabel: below('orders.timeline.'),
    actorLabel: below('orders.actor.'),
    err: (code?: string | null) =>
      textForCode(t, 'orders.errors.', code ?? 'generic', t('orders.errors.generic')),
  };
}

export function useOrderCopy() {
  const { t } = useI18n();
  return useMemo(() => makeOrderCopy(t), [t]);
}
