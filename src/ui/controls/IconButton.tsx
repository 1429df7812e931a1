import { Icon, type IconName } from '../content/Icon';
import { createStyles } from '../createStyles';
import { AppPressable, type AppPressableProps, TOUCH_TARGET } from './AppPressable';

interface IconButtonProps extends Omit<AppPressableProps, 'children' | 'aria-label'> {
  icon: IconName;
  /** The label for screen readers. */
  label: string;
  size?: number | undefined;
  color?: string | undefined;
}

/** A round button with an icon and no text. */
export function IconButton({
  icon,
  label,
  size = 22,
  color,
  style,
  ...pressable
}: IconButtonProps) {
  const styles = useStyles();
  return (
    <AppPressable
      {...pressable}
      aria-label={label}
      style={(state) => [styles.button, typeof style === 'function' ? style(state) : style]}
    >
      <Icon name={icon} size={size} color={color} />
    </AppPressable>
  );
}

const useStyles = createStyles(({ radius }) => ({
  button: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
  },
}));
