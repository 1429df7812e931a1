/*
 * Draws a selectable row inside a ChoiceTile, with the texts between the leading element and a
 * ChoiceMark. It keeps no selection of its own: the parent passes `selected` and decides in
 * `onPress` what changes. The tile and the mark get the same `selected` value, so they agree.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { ChoiceMark } from '@/ui/controls/ChoiceMark';
import { ChoiceTile } from '@/ui/controls/ChoiceTile';
import { createStyles } from '@/ui/createStyles';
import { toneColors } from '@/ui/theme';

interface ChoiceRowProps {
  role: 'radio' | 'checkbox';
  /** An icon, a flag or a badge. */
  leading: ReactNode;
  title: string;
  /** Shown next to the title. */
  badge?: ReactNode;
  /**
   * An empty string counts as no subtitle, so no blank line of text is drawn.
   */
  subtitle?: string | undefined;
  selected: boolean;
  disabled?: boolean | undefined;
  /**
   * Called without arguments, so the handler does not receive the press event.
   */
  onPress: () => void;
  /** Shown below the row, inside the same border. */
  children?: ReactNode;
}

/** An option that needs more explanation than a label. */
export function ChoiceRow({
  role,
  leading,
  title,
  badge,
  subtitle,
  selected,
  disabled = false,
  onPress,
  children,
}: ChoiceRowProps) {
  const styles = useStyles();
  return (
    <ChoiceTile
      checked={selected}
      disabled={disabled}
      onPress={() => onPress()}
      role={role}
      style={styles.tile}
    >
      <View style={styles.row}>
        <View aria-hidden>{leading}</View>
        <View style={styles.texts}>
          <View style={styles.titleLine}>
            <AppText style={styles.title} variant="h3">
              {title}
            </AppText>
            {badge}
          </View>
          {subtitle ? (
            <AppText style={styles.subtitle} variant="caption">
              {subtitle}
            </AppText>
          ) : null}
        </View>
        <ChoiceMark checked={selected} />
      </View>
      {children}
    </ChoiceTile>
  );
}

/**
 * The texts take the free width, which keeps the mark at the end of the row. The title line wraps,
 * so a badge that does not fit beside the title moves below it.
 */
const useStyles = createStyles(({ spacing }) => ({
  tile: { gap: spacing.space2 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  texts: { flex: 1 },
  titleLine: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing.space2,
  },
  title: { flexShrink: 1 },
  subtitle: { color: toneColors.neutral.text },
}));
