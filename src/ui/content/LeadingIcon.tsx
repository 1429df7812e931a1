import { useWindowDimensions } from 'react-native';

import { useTheme } from '../theme';
import type { AppTextVariant } from './AppText';
import { Icon, type IconName } from './Icon';

interface LeadingIconProps {
  name: IconName;
  size: number;
  color: string;
  /** The variant of the text beside it. */
  leads: AppTextVariant;
}

/** An icon before a text, centred on its first line at any font scale. */
export function LeadingIcon({ leads, ...icon }: LeadingIconProps) {
  const line = useTheme().typography[leads].lineHeight * useWindowDimensions().fontScale;
  return <Icon {...icon} style={{ marginTop: Math.max(0, (line - icon.size) / 2) }} />;
}
