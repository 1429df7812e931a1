import { AppText } from '@/ui/content/AppText';

import { Caption } from './Caption';
import { Panel } from './Panel';

/** A text below a caption that says whose or what it is. */
export function Quote({ caption, text }: { caption: string; text: string }) {
  return (
    <Panel>
      <Caption>{caption}</Caption>
      <AppText variant="small">{text}</AppText>
    </Panel>
  );
}
