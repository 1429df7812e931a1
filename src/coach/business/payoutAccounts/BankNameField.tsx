/*
 * Lets the coach enter the bank of an account in one of two ways. If the country has a catalog, a
 * selector opens the picker, and a button below switches to typing and back; otherwise there is
 * only the text field. Both ways write to `bankName` and `bankCode` of the shared form values,
 * where a code marks a bank from the list.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { TextButton } from '@/ui/controls/TextButton';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, toneColors, useTheme } from '@/ui/theme';

import { usesFps } from './accountValues';
import { Field, starred, useFormBinding } from './FormFields';

/**
 * Looks like a field but cannot be typed in: a press asks the parent to open the picker, and the
 * choice comes back through the form values.
 */
function BankSelector({ onPress }: { onPress: () => void }) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { values } = useFormBinding();
  // The two are used separately: the name decides between the bank and the placeholder, while the
  // code decides on the highlight and the second line.
  const { bankName, bankCode } = values;
  return (
    <View style={styles.field}>
      <AppText style={styles.label} variant="small">
        {starred(t('coachWallet.bankName'), !usesFps(values))}
      </AppText>
      <AppPressable onPress={onPress} style={[styles.box, bankCode ? styles.chosen : null]}>
        <View style={styles.texts}>
          <AppText color={bankName ? 'textPrimary' : 'textSecondary'}>
            {bankName || t('coachWallet.chooseBank')}
          </AppText>
          {bankCode ? (
            <AppText style={styles.code} variant="caption">
              {bankCode}
            </AppText>
          ) : null}
        </View>
        <Icon color={colors.textSecondary} name="chevron-down" size={18} />
      </AppPressable>
      <AppText color="textSecondary" variant="caption">
        {t('coachWallet.bankSearchHint')}
      </AppText>
    </View>
  );
}

/** The name of the bank, selected from the country's list if there is one, otherwise typed. */
export function BankNameField({ onOpenPicker }: { onOpenPicker: () => void }) {
  const { t } = useI18n();
  const { values, change } = useFormBinding();
  // `manualBank` matters only for a country with a catalog; without one, the text field appears
  // whatever its value.
  const { country, manualBank } = values;
  // Typing clears `bankCode`, since a code from the list would no longer belong to the changed
  // name. Switching between list and text field clears both values, so a typed name cannot show up
  // in the selector as if it had been chosen there.
  return (
    <View>
      {country.hasCatalog && !manualBank ? (
        <BankSelector onPress={onOpenPicker} />
      ) : (
        <Field
          hint={manualBank ? t('coachWallet.manualBankHint') : undefined}
          label={t('coachWallet.bankName')}
          name="bankName"
          onChangeText={(bankName) => change({ bankName, bankCode: '' })}
          optional={usesFps(values)}
          placeholder={t('coachWallet.bankName')}
        />
      )}
      {country.hasCatalog ? (
        <TextButton
          label={t(manualBank ? 'coachWallet.backToBankList' : 'coachWallet.useManualBank')}
          onPress={() => change({ manualBank: !manualBank, bankName: '', bankCode: '' })}
        />
      ) : null}
    </View>
  );
}

/**
 * `chosen` follows `box` in the style array, so its border color replaces the normal one.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  field: { gap: spacing.space1 },
  label: { fontWeight: '600' },
  box: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space1,
    borderWidth: 1,
    borderColor: colors.controlBoundary,
    borderRadius: radius.md,
  },
  chosen: { borderColor: colors.primary, backgroundColor: surfaceColors.selected },
  texts: { flex: 1 },
  code: { color: toneColors.neutral.text },
}));
