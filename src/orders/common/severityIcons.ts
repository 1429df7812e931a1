import type { IconName } from '@/ui/content/Icon';
import type { Tone } from '@/ui/theme';

export const SEVERITY_ICONS: Record<Tone, IconName> = {
  success: 'checkmark-circle',
  warning: 'alert-circle',
  danger: 'close-circle',
  info: 'time-outline',
  neutral: 'ellipse-outline',
};
