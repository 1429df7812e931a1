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

/** The type of a ref to the field, for focusing it. */
export type TextField = TextInput;

export interface AppTextInputProps extends Omit<TextInputProps, 'style'> {
  ref?: Ref<TextField> | undefined;
  /** Shown above the field. A field without one needs an `aria-label`. */
  label?: string | undefined;
  /** Shown below the field and announced; marks the field as invalid. */
  error?: string | undefined;
  /** Marks the field as invalid when the error message is shown elsewhere. */
  invalid?: boolean | undefined;
  /** Shown below the field while there is no error. */
  hint?: string | undefined;
  /** Lets a multiline field start with one line and grow with its text up to this many. */
  growsToLines?: number | undefined;
  /** Shown inside the box, before and after the text. */
  leading?: ReactNode;
  trailing?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** The style of the box around the text; `style` is for the whole field. */
  boxStyle?: StyleProp<ViewStyle>;
  textStyle?: TextInputProps['style'];
}

/** Makes the field grow with its text in a browser. */
const GROWS_IN_BROWSER: object = Platform.OS === 'web' ? { fieldSizing: 'content' } : {};

function growing(lines: number) {
  const maxHeight = lines * theme.typography.body.lineHeight + 2 * theme.spacing.space2;
  return { ...GROWS_IN_BROWSER, alignSelf: 'center', minHeight: 0, maxHeight } as const;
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
  // In a browser, `aria-describedby` links the note to the field. On a phone, the note is the
  // field's accessibility hint.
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
          invalid && styles.boxInvalid,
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
  boxInvalid: { borderColor: colors.danger, boxShadow: `0 0 0 1px ${colors.danger}` },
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
