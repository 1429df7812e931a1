import { useMemo } from 'react';

import type { OrderDisplayState } from '@/domain/orderDisplayState';
import { type Translate, useI18n } from '@/i18n/I18nProvider';
import { textForCode } from '@/i18n/textForCode';

import type { OrderTimelineStep } from './orderTimeline';

/** Returns functions that translate an order's display state and the server's error codes. */
export function makeOrderCopy(t: Translate) {
  return {
    statusLabel: (key: OrderDisplayState['labelKey']) => t(`orders.status.${key}`),
    statusDesc: (key: OrderDisplayState['descriptionKey']) => t(`orders.desc.${key}`),
    timelineLabel: (key: OrderTimelineStep['labelKey']) => t(`orders.timeline.${key}`),
    actorLabel: (actor: OrderDisplayState['nextActor']) => t(`orders.actor.${actor}`),
    err: (code?: string | null) =>
      textForCode(t, 'orders.errors.', code ?? 'generic', t('orders.errors.generic')),
  };
}

export function useOrderCopy() {
  const { t } = useI18n();
  return useMemo(() => makeOrderCopy(t), [t]);
}
