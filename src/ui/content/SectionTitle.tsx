import type { ReactNode } from 'react';
import { View } from 'react-native';

import { createStyles } from '../createStyles';
import { useTextRoom } from '../layout/useTextRoom';
import type { Tone } from '../theme';
import { AppText } from './AppText';
import type { IconName } from './Icon';
import { IconDisc } from './IconDisc';

interface SectionTitleProps {
  title: string;
  subtitle?: string | undefined;
  /** `h1` is for a page, `h2` for a section of it, `h3` for a card. */
  variant?: 'h1' | 'h2' | 'h3' | undefined;
  icon?: IconName | undefined;
  /** The tone of the icon. */
  tone?: Tone | undefined;
  /** Shown at the end of the title's line. */
  trailing?: ReactNode;
}

export function SectionTitle({
  title,
  subtitle,
  variant = 'h2',
  icon,
  tone,
  trailing,
}: SectionTitleProps) {
  const styles = useStyles();
  const room = useTextRoom(90);
  return (
    <View>
      <View style={styles.line}>
        {icon ? <IconDisc icon={icon} size={30} tone={tone} /> : null}
        <AppText role="heading" style={room} variant={variant}>
          {title}
        </AppText>
        {trailing}
      </View>
      {subtitle ? (
        <AppText
          color="textSecondary"
          // A title's own line height leaves enough room, but an icon or a button fills the line.
          style={icon || trailing ? styles.apart : undefined}
          variant={variant === 'h1' ? 'small' : 'caption'}
        >
          {subtitle}
        </AppText>
      ) : null}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.space2 },
  apart: { marginTop: spacing.space1 },
}));
