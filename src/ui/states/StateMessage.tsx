/*
 * Stacks an icon, a title with an optional description, an optional button and any further
 * children in a centred column. The tone colours both the icon disc and the title, while the
 * caller decides through `announcement` how the texts reach screen readers.
 */
import type { ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';

import { AppText } from '../content/AppText';
import type { IconName } from '../content/Icon';
import { IconDisc } from '../content/IconDisc';
import { AppButton } from '../controls/AppButton';
import { createStyles } from '../createStyles';

/**
 * The minimum width of the button below such a message, so that it is not tiny with a short label.
 */
export const MIN_ACTION_WIDTH = 160;

interface StateMessageProps {
  icon: IconName;
  tone: 'info' | 'danger';
  title: string;
  /**
   * An empty string counts as missing, so no blank line or extra gap appears.
   */
  description?: string | undefined;
  /** Accessibility properties of the view around title and description. */
  announcement?: ViewProps;
  /**
   * The button's handler calls `onPress` without arguments, so the press event does not reach the
   * caller.
   */
  action?: { label: string; onPress: () => void } | undefined;
  children?: ReactNode;
}

/** The common layout of empty and error states. */
export function StateMessage({
  icon,
  tone,
  title,
  description,
  announcement,
  action,
  children,
}: StateMessageProps) {
  // With `announcement`, even an empty object, the title loses its heading role, as the
  // surrounding view then carries the semantics. Its props are spread before `style`, so a style
  // passed in there has no effect.
  const styles = useStyles();
  return (
    <View style={styles.block}>
      <IconDisc icon={icon} size={64} tone={tone} />
      <View {...announcement} style={styles.texts}>
        <AppText
          color={tone === 'danger' ? 'danger' : 'textPrimary'}
          role={announcement ? undefined : 'heading'}
          style={styles.text}
          variant="h2"
        >
          {title}
        </AppText>
        {description ? (
          <AppText color="textSecondary" style={styles.text}>
            {description}
          </AppText>
        ) : null}
      </View>
      {action ? (
        <AppButton label={action.label} onPress={() => action.onPress()} style={styles.action} />
      ) : null}
      {children}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  block: {
    alignItems: 'center',
    gap: spacing.space4,
    paddingHorizontal: spacing.space4,
    paddingVertical: spacing.space5,
  },
  texts: { alignSelf: 'stretch', gap: spacing.space2 },
  text: { textAlign: 'center' },
  action: { minWidth: MIN_ACTION_WIDTH },
}));
