import type { Ref } from 'react';
import { type TextInput, type TextInputProps, View } from 'react-native';

import { AppText } from '../content/AppText';
import { Icon } from '../content/Icon';
import { createStyles } from '../createStyles';
import { surfaceColors, useTheme } from '../theme';
import { AppPressable } from './AppPressable';
import { AppTextInput } from './AppTextInput';

interface ListSearchToolbarProps extends Pick<TextInputProps, 'onChangeText' | 'onSubmitEditing'> {
  /** Called when the user leaves the field. */
  onEndEditing?: (() => void) | undefined;
  value: string;
  /** The caller must clear the value itself. */
  onClear: () => void;
  inputRef?: Ref<TextInput> | undefined;
  inputTestID?: string | undefined;
  clearTestID?: string | undefined;
  placeholder: string;
  clearLabel: string;
  clearHint?: string | undefined;
  filterLabel: string;
  activeFilterCount?: number | undefined;
  onFilterPress: () => void;
}

/** A search field and a filter button, for lists with one filter. */
export function ListSearchToolbar({
  value,
  onClear,
  inputRef,
  inputTestID,
  clearTestID = inputTestID && `${inputTestID}-clear`,
  placeholder,
  clearLabel,
  clearHint,
  filterLabel,
  activeFilterCount = 0,
  onFilterPress,
  onEndEditing,
  ...field
}: ListSearchToolbarProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  const filtered = activeFilterCount > 0;
  return (
    <View style={styles.toolbar}>
      <AppTextInput
        {...field}
        ref={inputRef}
        aria-label={placeholder}
        autoCorrect={false}
        boxStyle={styles.field}
        leading={<Icon color={colors.textSecondary} name="search" />}
        // Browsers have no `onEndEditing` event.
        onBlur={() => onEndEditing?.()}
        placeholder={placeholder}
        returnKeyType="search"
        style={styles.grow}
        testID={inputTestID}
        trailing={
          value ? (
            <AppPressable
              accessibilityHint={clearHint}
              aria-label={clearLabel}
              hitSlop={6}
              onPress={onClear}
              style={styles.clear}
              testID={clearTestID}
            >
              <Icon color={colors.textSecondary} name="close-circle" />
            </AppPressable>
          ) : null
        }
        value={value}
      />
      <AppPressable
        aria-label={filterLabel}
        aria-selected={filtered}
        onPress={onFilterPress}
        style={[styles.filter, filtered && styles.filterActive]}
      >
        <Icon
          color={filtered ? colors.primary : colors.textPrimary}
          name="options-outline"
          size={22}
        />
        {filtered ? (
          <View aria-hidden style={styles.badge}>
            <AppText style={styles.badgeText} variant="caption">
              {Math.min(activeFilterCount, 9)}
            </AppText>
          </View>
        ) : null}
      </AppPressable>
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  toolbar: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  grow: { flex: 1 },
  field: { minHeight: 44 },
  clear: { minHeight: 44, justifyContent: 'center' },
  filter: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.controlBoundary,
    borderRadius: radius.md,
    backgroundColor: surfaceColors.card,
  },
  filterActive: { borderColor: colors.primary, backgroundColor: surfaceColors.selected },
  badge: {
    position: 'absolute',
    top: -6,
    right: -6,
    minWidth: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
    backgroundColor: colors.primary,
  },
  badgeText: { color: colors.textOnPrimary, fontSize: 11, fontWeight: '700', lineHeight: 14 },
}));
