import { type ReactNode, type Ref, useId, useState } from 'react';
import {
  Platform,
  type StyleProp,
  TextInput,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';

import { AppText } from '../content/AppText';
import { createStyles } from '../createStyles';
import { surfaceColors, theme, useTheme } from '../theme';

/** What a ref of the field gives, for moving the focus to it. */
export type TextField = TextInput;

export interface AppTextInputProps extends Omit<TextInputProps, 'style'> {
  ref?: Ref<TextField> | undefined;
  /** Shown above the field. A field without one needs an `aria-label`. */
  label?: string | undefined;
  /** Shown below the field and announced; marks the field as wrong. */
  error?: string | undefined;
  /** Marks the field as wrong where something else tells why. */
  invalid?: boolean | undefined;
  /** Shown below the field while there is no error. */
  hint?: string | undefined;
  /** A field of several lines begins with one, and grows with its text up to so many. */
  growsToLines?: number | undefined;
  /** What stands inside the box before and after the text. */
  leading?: ReactNode;
  trailing?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** The box around the text; `style` is for the whole. */
  boxStyle?: StyleProp<ViewStyle>;
  textStyle?: TextInputProps['style'];
}

/** A browser's field keeps its height unless it is told otherwise. */
const FITS_ITS_TEXT: object = Platform.OS === 'web' ? { fieldSizing: 'content' } : {};

function growing(lines: number) {
  const maxHeight = lines * theme.typography.body.lineHeight + 2 * theme.spacing.space2;
  return { ...FITS_ITS_TEXT, alignSelf: 'center', minHeight: 0, maxHeight } as const;
}

export function AppTextInput({
  label,
  error,
  invalid = Boolean(error),
  hint,
  growsToLines,
  leading,
  trailing,
  style,
  boxStyle,
  textStyle,
  editable = true,
  multiline = false,
  onFocus,
  onBlur,
  'aria-label': ariaLabel = label,
  ...input
}: AppTextInputProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  const [focused, setFocused] = useState(false);
  const noteId = useId();
  const note = error || hint;
  // Browsers tie the note to the field; on a phone it is read with the field, as its hint.
  const described = {
    'aria-invalid': invalid,
    'aria-describedby': note ? noteId : undefined,
  };
  return (
    <View style={[styles.field, style]}>
      {label ? (
        <AppText aria-hidden variant="small" style={styles.label}>
          {label}
        </AppText>
      ) : null}
      <View
        style={[
          styles.box,
          focused && styles.boxFocused,
          invalid && styles.boxWrong,
          !editable && styles.boxLocked,
          boxStyle,
        ]}
      >
        {leading}
        <TextInput
          accessibilityHint={note}
          placeholderTextColor={colors.textSecondary}
          {...described}
          {...input}
          aria-label={ariaLabel}
          editable={editable}
          multiline={multiline}
          onBlur={(event) => {
            setFocused(false);
            onBlur?.(event);
          }}
          onFocus={(event) => {
            setFocused(true);
            onFocus?.(event);
          }}
          style={[
            styles.input,
            multiline && styles.inputMultiline,
            growsToLines !== undefined && growing(growsToLines),
            textStyle,
          ]}
        />
        {trailing}
      </View>
      {note ? (
        <AppText
          aria-live={error ? 'polite' : 'off'}
          color={error ? 'danger' : 'textSecondary'}
          id={noteId}
          variant="caption"
        >
          {note}
        </AppText>
      ) : null}
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing, typography }) => ({
  field: { gap: spacing.space1 },
  label: { fontWeight: '600' },
  box: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
    paddingHorizontal: spacing.space3,
    borderWidth: 1,
    borderColor: colors.controlBoundary,
    borderRadius: radius.md,
    backgroundColor: surfaceColors.card,
  },
  boxFocused: {
    borderColor: colors.actionPrimary,
    boxShadow: `0 0 0 1px ${colors.actionPrimary}`,
  },
  boxWrong: { borderColor: colors.danger, boxShadow: `0 0 0 1px ${colors.danger}` },
  boxLocked: { backgroundColor: colors.pageBackground, borderColor: colors.border },
  input: {
    flex: 1,
    alignSelf: 'stretch',
    minWidth: 0,
    paddingVertical: spacing.space2,
    paddingHorizontal: 0,
    color: colors.textPrimary,
    fontSize: typography.body.fontSize,
  },
  inputMultiline: {
    minHeight: 96,
    textAlignVertical: 'top',
    lineHeight: typography.body.lineHeight,
  },
}));
