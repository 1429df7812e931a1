/*
 * Edits one price that the parent holds as text. Typing, stepping and choosing a suggestion all
 * end in onChange with a new string, and the component keeps no copy of its own. Typed text is
 * tidied but not forced into the range, so a price out of range can be shown together with its
 * error. The steps and the suggestions are worked out from the same minimum and maximum.
 */
import { Keyboard, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppPressable } from '@/ui/controls/AppPressable';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { useTextRoom } from '@/ui/layout/useTextRoom';
import { Notice } from '@/ui/states/Notice';
import { surfaceColors, useTheme } from '@/ui/theme';

import { currencySymbol, formatPricingAmount, pricingSuggestions } from './pricingEstimate';
import { hasDecimals, steppedAmount, typedAmount } from './pricingInputs';

interface PricingAmountEditorProps {
  /**
   * Text and not a number, so that the field can be empty or hold an amount such as '95.50' while
   * it is being typed.
   */
  value: string;
  onChange: (value: string) => void;
  min: number;
  max: number;
  currency: string;
  unitLabel: string;
  accessibilityLabel: string;
  editable: boolean;
  error: string | undefined;
}

/**
 * The first place is tested before the last, so a single suggestion is named the minimum. Two are
 * named minimum and higher, and with three the middle one is the common choice.
 */
function choiceName(index: number, count: number) {
  if (index === 0) return 'coachLaunch.priceMinimumChoice';
  return index === count - 1 ? 'coachLaunch.priceHigherChoice' : 'coachLaunch.priceCommonChoice';
}

/** Sets a price by typing, with the step buttons, or from the suggestions. */
export function PricingAmountEditor(editor: PricingAmountEditorProps) {
  const { value, onChange, min, max, currency, accessibilityLabel, error } = editor;
  const { t, locale } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const room = useTextRoom(66);
  // An empty field counts as 0 here. With a minimum of 3000 that disables the decrease button,
  // while the increase button stays enabled and leads to '3000'.
  const amount = Number(value);
  const money = (price: number) => formatPricingAmount(price, currency, locale);
  // Passes the raw text on, because steppedAmount does its own parsing and keeps the result within
  // the bounds: '95.50' stepped up between 50 and 210 gives '196'.
  const stepButton = (step: -1 | 1) => (
    <IconButton
      color={colors.textLink}
      disabled={step < 0 ? amount <= min : amount >= max}
      icon={step < 0 ? 'remove' : 'add'}
      label={t(step < 0 ? 'coachLaunch.decreasePrice' : 'coachLaunch.increasePrice')}
      onPress={() => onChange(steppedAmount(value, step, min, max))}
      style={styles.step}
    />
  );
  // Only the text field takes editable. The buttons and suggestions still call onChange during a
  // save, and PricingEditor.change drops those calls. If there is an error and the text has
  // decimals, the notice about decimals replaces the error from the caller.
  return (
    <>
      <View style={styles.row}>
        {stepButton(-1)}
        <AppTextInput
          aria-label={accessibilityLabel}
          editable={editor.editable}
          hint={`${currency} ${editor.unitLabel}`}
          keyboardType="number-pad"
          leading={<AppText variant="h3">{currencySymbol(currency)}</AppText>}
          maxFontSizeMultiplier={1.4}
          onChangeText={(text) => onChange(typedAmount(text))}
          onSubmitEditing={Keyboard.dismiss}
          placeholder="0"
          style={styles.input}
          value={value}
        />
        {stepButton(1)}
      </View>
      <View aria-label={accessibilityLabel} role="radiogroup" style={[styles.row, styles.choices]}>
        {pricingSuggestions(min, max).map((price, index, { length }) => {
          const color = price === amount ? 'primary' : undefined;
          // The price can serve as the key because the suggestions do not repeat: equal bounds of
          // 3050 give one choice, not two.
          return (
            <AppPressable
              key={price}
              aria-checked={price === amount}
              onPress={() => onChange(`${price}`)}
              role="radio"
              style={[styles.choice, room, price === amount && styles.chosen]}
            >
              <AppText color={color ?? 'textSecondary'} style={styles.centred} variant="caption">
                {t(choiceName(index, length))}
              </AppText>
              <AppText color={color} variant="h3">
                {money(price)}
              </AppText>
            </AppPressable>
          );
        })}
      </View>
      <AppText color="textSecondary" variant="caption">
        {`${t('coachLaunch.allowedPriceRange')} ${money(min)}–${money(max)}`}
      </AppText>
      {error ? (
        <Notice
          text={hasDecimals(value) ? t('coachLaunch.priceWithDecimals') : error}
          tone="danger"
        />
      ) : null}
    </>
  );
}

/**
 * The input takes the width left between the step buttons. The chosen style must come after the
 * choice style in the list, since later styles win and both set the border colour.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  row: { flexDirection: 'row', gap: spacing.space2 },
  step: { marginTop: 2, backgroundColor: surfaceColors.selected },
  input: { flex: 1 },
  choices: { flexWrap: 'wrap' },
  choice: {
    alignItems: 'center',
    // Aligns the amounts at the bottom, even if one label wraps to two lines.
    justifyContent: 'flex-end',
    padding: spacing.space1,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
  },
  chosen: { borderColor: colors.actionPrimary, backgroundColor: surfaceColors.selected },
  centred: { textAlign: 'center' },
}));
