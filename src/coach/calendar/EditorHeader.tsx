import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import type { IconName } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { createStyles } from '@/ui/createStyles';
import { useTextRoom } from '@/ui/layout/useTextRoom';

interface EditorHeaderProps {
  icon: IconName;
  title: string;
  /** What the values in the editor apply to, such as the coach's level and resorts. */
  line: string;
  trailing: ReactNode;
}

export function EditorHeader({ icon, title, line, trailing }: EditorHeaderProps) {
  const styles = useStyles();
  const room = useTextRoom(110);
  return (
    <View style={styles.header}>
      <IconDisc icon={icon} size={40} />
      <View style={room}>
        <AppText role="heading" variant="h3">
          {title}
        </AppText>
        <AppText color="textSecondary" variant="caption">
          {line}
        </AppText>
      </View>
      {trailing}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  header: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.space3 },
}));
