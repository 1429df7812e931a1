/*
 * Renders one fact as an icon row with a caption followed by its value.
 */
import { AppText } from '@/ui/content/AppText';
import type { IconName } from '@/ui/content/Icon';
import { IconRow } from '@/ui/content/IconRow';

interface DetailFactRowProps {
  icon: IconName;
  caption: string;
  value: string;
  /**
   * Applies to the value only; the caption gets no limit from here.
   */
  numberOfLines?: number;
}

export function DetailFactRow({ icon, caption, value, numberOfLines }: DetailFactRowProps) {
  return (
    <IconRow icon={icon}>
      <AppText color="textSecondary" variant="caption">
        {caption}
      </AppText>
      <AppText numberOfLines={numberOfLines} variant="h3">
        {value}
      </AppText>
    </IconRow>
  );
}
