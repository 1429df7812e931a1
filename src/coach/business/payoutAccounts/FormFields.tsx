// The inputs of the account form. Each is bound by name to one value of the form.
import { createContext, type RefObject, useContext } from 'react';
import { View } from 'react-native';

import { SectionTitle } from '@/ui/content/SectionTitle';
import { StepDot } from '@/ui/content/StepDot';
import { AppTextInput, type AppTextInputProps } from '@/ui/controls/AppTextInput';
import { Chip } from '@/ui/controls/Chip';
import { createStyles } from '@/ui/createStyles';
import type { BottomSheetHandle } from '@/ui/layout/useFieldAboveKeyboard';

import { ChoiceGroup } from '../common/ChoiceGroup';
import type { AccountValues } from './accountValues';

/**
 * What the form hands down to its inputs, so that they need no props for values or changes.
 */
interface FormBinding {
  values: AccountValues;
  /**
   * Takes only the values that differ; the others must be kept.
   */
  change: (changes: Partial<AccountValues>) => void;
  /**
   * Makes a `Field` read-only, unless its caller passes its own `editable`.
   */
  locked: boolean;
  /**
   * Told about focus and blur, so that the sheet can scroll to the input in use. It may be null
   * while no sheet is mounted.
   */
  sheet: RefObject<BottomSheetHandle | null>;
}

export const FormBindingContext = createContext<FormBinding | null>(null);

/**
 * Throws outside the provider, so callers never have to handle a missing form.
 */
export function useFormBinding(): FormBinding {
  const binding = useContext(FormBindingContext);
  if (!binding) throw new Error('useFormBinding must be used within the account form');
  return binding;
}

/**
 * Marks a required label: `City` becomes `City *`, or stays `City` when `required` is false.
 */
export const starred = (label: string, required = true) => (required ? `${label} *` : label);

/**
 * The names of the values that can hold any string. `holderName` stays, while `attested` and the
 * fixed choices of `fpsType` drop out, because a `Field` may write any text under its name.
 */
type TextName = {
  [Name in keyof AccountValues]: string extends AccountValues[Name] ? Name : never;
}[keyof AccountValues];

interface FieldProps extends AppTextInputProps {
  name: TextName;
  label: string;
  optional?: boolean;
  /** Corrects the text after each edit, for example by removing spaces. */
  filter?: (text: string) => string;
}

/**
 * The filter runs before `change`, so the form never holds the uncorrected text. `input` is spread
 * last and therefore overrides the defaults above it, such as `autoCapitalize`. `optional` only
 * removes the star; whether a value is required is decided in `accountChecks`.
 */
export function Field({ name, label, optional = false, filter, ...input }: FieldProps) {
  const { values, change, locked, sheet } = useFormBinding();
  return (
    <AppTextInput
      autoCapitalize="none"
      // Keeps bank details out of keyboard suggestions and the system's autofill.
      autoComplete="off"
      autoCorrect={false}
      editable={!locked}
      label={starred(label, !optional)}
      onBlur={({ target }) => sheet.current?.clearFocusedInput(target)}
      onChangeText={(text) => change({ [name]: filter ? filter(text) : text })}
      onFocus={({ target }) => sheet.current?.scrollToFocusedInput(target)}
      value={values[name]}
      {...input}
    />
  );
}

interface ChipFieldProps<Value> {
  label: string;
  options: readonly { value: Value; label: string }[];
  selected: Value;
  onSelect: (value: Value) => void;
}

/**
 * Offers a choice of exactly one value, always marked as required. The values also serve as React
 * keys, so they must be unique within `options`.
 */
export function ChipField<Value extends string>(props: ChipFieldProps<Value>) {
  const { options, selected, onSelect } = props;
  return (
    <ChoiceGroup inline label={starred(props.label)}>
      {options.map(({ value, label }) => (
        <Chip
          key={value}
          active={value === selected}
          label={label}
          onPress={() => onSelect(value)}
          role="radio"
        />
      ))}
    </ChoiceGroup>
  );
}

interface FormSectionTitleProps {
  number: number;
  title: string;
  description: string;
}

/**
 * `number` counts from 1 but `StepDot` from 0, so section 1 passes index 0.
 */
export function FormSectionTitle({ number, title, description }: FormSectionTitleProps) {
  const styles = useStyles();
  return (
    <View style={styles.section}>
      <StepDot index={number - 1} />
      <View style={styles.title}>
        <SectionTitle subtitle={description} title={title} variant="h3" />
      </View>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  section: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: spacing.space3,
    marginTop: spacing.space2,
  },
  title: { flex: 1 },
}));
