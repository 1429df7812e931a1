/*
 * Lays out the top row of a bottom sheet: icon, texts and close button. Parts are left out when
 * their prop is missing or empty. `BottomSheet` renders it for a title or a close button, and
 * passes `onClose` only when the button is wanted.
 */
import { View } from 'react-native';

import { AppText } from '../content/AppText';
import type { IconName } from '../content/Icon';
import { IconDisc } from '../content/IconDisc';
import { IconButton } from '../controls/IconButton';
import { createStyles } from '../createStyles';
import type { Tone } from '../theme';

interface BottomSheetHeadProps {
  icon?: IconName | undefined;
  /**
   * Used by the icon's disc alone, so it has no effect without `icon`.
   */
  tone?: Tone | undefined;
  /**
   * May be missing beside a close button. The empty text column still takes the free width and
   * keeps the button at the end of the row.
   */
  title?: string | undefined;
  subtitle?: string | undefined;
  /**
   * Required in any case, but read only when there is a close button.
   */
  closeLabel: string;
  /** Without it there is no close button. */
  onClose?: (() => void) | undefined;
}

export function BottomSheetHead({
  icon,
  tone,
  title,
  subtitle,
  closeLabel,
  onClose,
}: BottomSheetHeadProps) {
  const styles = useStyles();
  return (
    <View style={styles.head}>
      {icon ? <IconDisc icon={icon} size={40} tone={tone} /> : null}
      <View style={styles.texts}>
        {title ? (
          <AppText role="heading" variant="h2">
            {title}
          </AppText>
        ) : null}
        {subtitle ? (
          <AppText color="textSecondary" variant="caption">
            {subtitle}
          </AppText>
        ) : null}
      </View>
      {onClose ? (
        <IconButton icon="close" label={closeLabel} onPress={onClose} style={styles.close} />
      ) : null}
    </View>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    marginBottom: spacing.space2,
  },
  texts: { flex: 1 },
  close: { backgroundColor: colors.pageBackground },
}));
