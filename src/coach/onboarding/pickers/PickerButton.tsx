import { Keyboard, View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, useTheme } from '@/ui/theme';

import { type Emblem, PickerEmblem } from './PickerRow';

interface PickerButtonProps {
  /** The name of the field. */
  label: string;
  emblem: Emblem;
  /** The selected value, or an empty string. */
  value: string;
  placeholder?: string | undefined;
  detail?: string | undefined;
  invalid?: boolean | undefined;
  onPress: () => void;
}

/** A form field that opens a list of options. */
export function PickerButton({
  label,
  emblem,
  value,
  placeholder = label,
  detail,
  invalid = false,
  onPress,
}: PickerButtonProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable
      accessibilityHint={value ? label : undefined}
      onPress={() => {
        Keyboard.dismiss();
        onPress();
      }}
      style={[styles.field, invalid && styles.invalid]}
    >
      <PickerEmblem emblem={emblem} />
      <View style={styles.texts}>
        <AppText color={value ? 'textPrimary' : 'textSecondary'}>{value || placeholder}</AppText>
        {detail ? (
          <AppText color="textSecondary" variant="caption">
            {detail}
          </AppText>
        ) : null}
      </View>
      <Icon color={colors.textSecondary} name="chevron-down" size={18} />
    </AppPressable>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  field: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space2,
    borderWidth: 1,
    borderColor: colors.controlBoundary,
    borderRadius: radius.md,
    backgroundColor: surfaceColors.card,
  },
  invalid: { borderColor: colors.danger, boxShadow: `0 0 0 1px ${colors.danger}` },
  texts: { flex: 1 },
}));
