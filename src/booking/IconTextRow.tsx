import type { StyleProp, ViewStyle } from 'react-native';

import { AppText, type AppTextColor } from '@/ui/content/AppText';
import type { IconName } from '@/ui/content/Icon';
import { IconRow } from '@/ui/content/IconRow';
import type { Tone } from '@/ui/theme';

interface IconTextRowProps {
  icon: IconName;
  title: string;
  body: string;
  bodyColor?: AppTextColor;
  tone?: Tone | undefined;
  style?: StyleProp<ViewStyle>;
}

/**
 * An icon with a title and a text, for information about a booking such as a rule or a deadline.
 */
export function IconTextRow({
  title,
  body,
  bodyColor = 'textSecondary',
  ...row
}: IconTextRowProps) {
  return (
    <IconRow size={40} {...row}>
      <AppText variant="h3">{title}</AppText>
      <AppText color={bodyColor} variant="caption">
        {body}
      </AppText>
    </IconRow>
  );
}
