import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '../content/AppText';
import { Icon, type IconName } from '../content/Icon';
import { IconDisc } from '../content/IconDisc';
import { createStyles } from '../createStyles';
import { type Tone, useTheme } from '../theme';
import { AppPressable, type AppPressableProps } from './AppPressable';

interface LinkRowProps extends Omit<AppPressableProps, 'children' | 'style'> {
  title: string;
  subtitle?: string | undefined;
  icon?: IconName | undefined;
  /** The tone of the icon. */
  tone?: Tone | undefined;
  /** The current value or a count, shown before the arrow. */
  trailing?: ReactNode;
}

/** A row of a card that opens another page. */
export function LinkRow({ title, subtitle, icon, tone, trailing, ...pressable }: LinkRowProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable {...pressable} style={styles.row}>
      {icon ? <IconDisc icon={icon} tone={tone} /> : null}
      <View style={styles.texts}>
        <AppText variant="h3">{title}</AppText>
        {subtitle ? (
          <AppText color="textSecondary" variant="caption">
            {subtitle}
          </AppText>
        ) : null}
      </View>
      {typeof trailing === 'string' ? (
        <AppText color="textSecondary" style={styles.value} variant="small">
          {trailing}
        </AppText>
      ) : (
        trailing
      )}
      <Icon color={colors.textSecondary} name="chevron-forward" size={18} />
    </AppPressable>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  texts: { flex: 1 },
  value: { maxWidth: '40%', textAlign: 'right' },
}));
