/*
 * Renders options as a row of radio tiles inside a FormField, which supplies the label, the error
 * text and the radio group role. The component is controlled: `value` decides which tile looks and
 * reads as checked, and a press only reports the option's value through `onChange`. The parent has
 * to pass the new value back for the selection to move.
 */
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { Icon, type IconName } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { useTextRoom } from '@/ui/layout/useTextRoom';
import { surfaceColors, useTheme } from '@/ui/theme';

import { FormField } from './FormField';

interface IconChoiceGroupProps<Value> {
  label: string;
  /**
   * While this is undefined, or matches none of the options, no tile is checked.
   */
  value: Value | undefined;
  /**
   * The values also serve as React keys, so they must be unique within the list.
   */
  options: readonly { value: Value; text: string; icon: IconName }[];
  /**
   * Colours the border of each tile, besides the text that FormField shows.
   */
  error?: string | undefined;
  /**
   * Also called when the tile that is already selected is pressed.
   */
  onChange: (value: Value) => void;
}

/** Lets the user choose one of a few options, displayed as tiles. */
export function IconChoiceGroup<Value extends string>({
  label,
  value,
  options,
  error,
  onChange,
}: IconChoiceGroupProps<Value>) {
  const { colors } = useTheme();
  const styles = useStyles();
  const room = useTextRoom(72);
  return (
    <FormField error={error} label={label} role="radiogroup">
      <View style={styles.tiles}>
        {options.map((option) => {
          const selected = option.value === value;
          return (
            <AppPressable
              key={option.value}
              aria-checked={selected}
              onPress={() => onChange(option.value)}
              role="radio"
              style={[
                styles.tile,
                room,
                selected && styles.selected,
                Boolean(error) && styles.wrong,
              ]}
            >
              <Icon
                color={selected ? colors.textOnPrimary : colors.primary}
                name={option.icon}
                size={24}
              />
              <AppText style={[styles.text, selected && styles.selectedText]} variant="caption">
                {option.text}
              </AppText>
            </AppPressable>
          );
        })}
      </View>
    </FormField>
  );
}

/**
 * In the tile's style list `wrong` comes after `selected`, so with an error the selected tile
 * keeps its dark fill but takes the danger border.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  tile: {
    alignItems: 'center',
    // Keeps the icons aligned if one of the labels wraps to two lines.
    justifyContent: 'flex-start',
    gap: spacing.space1,
    paddingHorizontal: spacing.space1,
    paddingVertical: spacing.space4,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
    backgroundColor: surfaceColors.card,
  },
  selected: { borderColor: colors.primaryDark, backgroundColor: colors.primaryDark },
  wrong: { borderColor: colors.danger },
  text: { textAlign: 'center', fontWeight: '600' },
  selectedText: { color: colors.textOnPrimary },
}));
