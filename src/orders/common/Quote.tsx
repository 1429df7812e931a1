import { AppText } from '@/ui/content/AppText';

import { Caption } from './Caption';
import { Panel } from './Panel';

/** A text by another person, below a caption. */
export function Quote({ caption, text }: { caption: string; text: string }) {
  return (
    <Panel>
      <Caption>{caption}</Caption>
      <AppText variant="small">{text}</AppText>
    </Panel>
  );
}
