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

/** A glyph in the middle of a text's first line, however large the phone writes that. */
export function LeadingIcon({ leads, ...icon }: LeadingIconProps) {
  const line = useTheme().typography[leads].lineHeight * useWindowDimensions().fontScale;
  return <Icon {...icon} style={{ marginTop: Math.max(0, (line - icon.size) / 2) }} />;
}
