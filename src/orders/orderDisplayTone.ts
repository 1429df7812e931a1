import type { OrderDisplayState } from '@/i18n/orderDisplayState';
import { toneColors } from '@/ui/theme';

export const getOrderDisplayTone = (severity: OrderDisplayState['severity']) =>
  toneColors[severity];
