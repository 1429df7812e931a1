import type { OrderDisplayState } from '@/domain/orderDisplayState';
import { toneColors } from '@/ui/theme';

export const getOrderDisplayTone = (severity: OrderDisplayState['severity']) =>
  toneColors[severity];
