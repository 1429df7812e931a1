/*
 * Shows the current calling code as a button and keeps the open state of the sheet that changes
 * it. The code itself belongs to the parent: a choice goes out through `onSelect` and comes back
 * as `code`.
 */
import { useState } from 'react';
import { Keyboard } from 'react-native';

import { AppText } from '../content/AppText';
import { Icon } from '../content/Icon';
import { AppPressable } from '../controls/AppPressable';
import { createStyles } from '../createStyles';
import { useTheme } from '../theme';
import { CountryCodeSheet } from './CountryCodeSheet';

interface CountryCodeButtonProps {
  /**
   * Compared with the codes in the list by strict equality, so it must be written the same way for
   * its row to be marked.
   */
  code: string;
  /** The label for screen readers, read before the code. */
  label: string;
  /**
   * Also called when the current code is chosen again, but not when the sheet is closed without a
   * choice.
   */
  onSelect: (code: string) => void;
}

/** The button before a phone number field, which opens the list of calling codes. */
export function CountryCodeButton({ code, label, onSelect }: CountryCodeButtonProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  const [choosing, setChoosing] = useState(false);
  return (
    <>
      <AppPressable
        aria-label={`${label} ${code}`}
        onPress={() => {
          // The keyboard may still be open for another field and would take height from the sheet.
          Keyboard.dismiss();
          setChoosing(true);
        }}
        style={styles.button}
      >
        <AppText color="primary" variant="h3">
          {code}
        </AppText>
        <Icon color={colors.textSecondary} name="chevron-down" size={16} />
      </AppPressable>
      <CountryCodeSheet
        onClose={() => setChoosing(false)}
        onSelect={(chosen) => {
          // The sheet does not close itself after a choice, so both steps are needed here.
          onSelect(chosen);
          setChoosing(false);
        }}
        selectedCode={code}
        visible={choosing}
      />
    </>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space1,
    paddingHorizontal: spacing.space3,
    borderWidth: 1,
    borderColor: colors.controlBoundary,
    borderRadius: radius.md,
  },
}));
