import type { ReactNode } from 'react';

import { AppText } from '../content/AppText';
import { Icon, type IconName } from '../content/Icon';
import { createStyles } from '../createStyles';
import { surfaceColors, useTheme } from '../theme';
import { AppPressable, type AppPressableProps, TOUCH_TARGET } from './AppPressable';

interface ChipProps extends Omit<AppPressableProps, 'children' | 'style' | 'role'> {
  label: string;
  icon?: IconName | undefined;
  active?: boolean | undefined;
  /**
   * A `button` triggers an action; the other roles show a state. Radios and tabs need a parent with
   * the role of their group.
   */
  role: 'checkbox' | 'radio' | 'tab' | 'button';
  /** Shown after the label, such as a count. */
  trailing?: ReactNode;
}

/** A short option in a row of several. */
export function Chip({ label, icon, active = false, role, trailing, ...pressable }: ChipProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable
      {...(role === 'tab' && { 'aria-selected': active })}
      {...((role === 'checkbox' || role === 'radio') && { 'aria-checked': active })}
      {...pressable}
      hitSlop={{ top: SLOP, bottom: SLOP }}
      role={role}
      style={[styles.chip, active && styles.active]}
    >
      {icon ? (
        <Icon color={active ? colors.textOnPrimary : colors.textLink} name={icon} size={16} />
      ) : null}
      <AppText style={[styles.label, active && styles.activeLabel]} variant="small">
        {label}
      </AppText>
      {trailing}
    </AppPressable>
  );
}

const CHIP_HEIGHT = 38;
const SLOP = (TOUCH_TARGET - CHIP_HEIGHT) / 2;

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  chip: {
    minWidth: CHIP_HEIGHT,
    maxWidth: '100%',
    minHeight: CHIP_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
    justifyContent: 'center',
    paddingHorizontal: spacing.space3,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.full,
    backgroundColor: surfaceColors.card,
  },
  active: { borderColor: colors.actionPrimary, backgroundColor: colors.actionPrimary },
  label: { flexShrink: 1, textAlign: 'center' },
  activeLabel: { color: colors.textOnPrimary, fontWeight: '600' },
}));
