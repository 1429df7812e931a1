import type { StyleProp, ViewStyle } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import type { IconName } from '@/ui/content/Icon';
import { IconRow } from '@/ui/content/IconRow';
import { type Tone, toneColors } from '@/ui/theme';

interface IconTextRowProps {
  icon: IconName;
  title: string;
  body: string;
  bodyTone?: Tone;
  tone?: Tone | undefined;
  style?: StyleProp<ViewStyle>;
}

/**
 * An icon with a title and a text, for information about a booking such as a rule or a deadline.
 */
export function IconTextRow({ title, body, bodyTone, ...row }: IconTextRowProps) {
  return (
    <IconRow size={40} {...row}>
      <AppText variant="h3">{title}</AppText>
      <AppText
        color="textSecondary"
        style={bodyTone && { color: toneColors[bodyTone].text }}
        variant="caption"
      >
        {body}
      </AppText>
    </IconRow>
  );
}
