/*
 * Shows a search field above a list of countries inside a bottom sheet. The search text lives in
 * the sheet and is turned into options on each render; the list then shows either rows or a
 * message that nothing matches. Pressing a row passes its code straight to the caller's
 * `onSelect`, and the sheet stays open until the caller changes `visible`.
 */
import { memo, useState } from 'react';
import { FlatList, useWindowDimensions, View } from 'react-native';

import { nationalityFlag } from '@/domain/nationalityFlag';
import {
  type PhoneCountryOption,
  phoneCountryLabel,
  searchPhoneCountries,
} from '@/domain/phoneCountries';
import { useI18n } from '@/i18n/I18nProvider';

import { AppText } from '../content/AppText';
import { Icon } from '../content/Icon';
import { AppPressable } from '../controls/AppPressable';
import { SearchField } from '../controls/SearchField';
import { createStyles } from '../createStyles';
import { surfaceColors, useTheme } from '../theme';
import { BottomSheet } from './BottomSheet';

/**
 * In a frame 800 high the sheet may be at most 688 high, or less if the sheet's own layout sets a
 * lower limit.
 */
const HEIGHT_SHARE = 0.86;
/**
 * Used as a minimum, so that a row can grow with enlarged text.
 */
const ROW_HEIGHT = 52;

interface CountryChoice {
  selectedCode: string;
  /** The caller must close the sheet. */
  onSelect: (code: string) => void;
}

/** The searchable list of calling codes. The search is cleared whenever the sheet closes. */
export function CountryCodeSheet({
  visible,
  onClose,
  ...choice
}: CountryChoice & { visible: boolean; onClose: () => void }) {
  const { t } = useI18n();
  // The body asks for the whole window height, more than the panel allows, and `flexShrink` cuts
  // it down to the space that is left. This keeps the panel at its maximum height even with a
  // single result.
  const { height } = useWindowDimensions();
  const styles = useStyles();
  const [search, setSearch] = useState('');
  // Setting state while rendering makes React render again at once with the empty search. The
  // check of `search` is what ends this; without it a hidden sheet would render in a loop.
  if (!visible && search) setSearch('');
  return (
    <BottomSheet
      closeButton
      closeLabel={t('booking.dismiss')}
      maxHeightShare={HEIGHT_SHARE}
      onClose={onClose}
      scroll={false}
      title={t('booking.countryCodeTitle')}
      visible={visible}
    >
      {/*
       * Always at full height, so that the search field does not move when the list gets shorter.
       */}
      <View style={[styles.body, { height }]}>
        <SearchField
          onChange={setSearch}
          placeholder={t('booking.countryCodeSearch')}
          value={search}
        />
        <CountryList {...choice} options={searchPhoneCountries(search)} />
      </View>
    </BottomSheet>
  );
}

/**
 * The code identifies an option: it is the key of the row and decides which row is selected, so
 * each option needs a code of its own.
 */
function CountryList({
  options,
  selectedCode,
  onSelect,
}: CountryChoice & { options: readonly PhoneCountryOption[] }) {
  const { t } = useI18n();
  const styles = useStyles();
  if (options.length === 0) {
    return (
      <AppText color="textSecondary" style={styles.empty}>
        {t('booking.countryCodeNoResults')}
      </AppText>
    );
  }
  // The keyboard is usually open for the search. With "handled" the first tap on a row selects it,
  // instead of only closing the keyboard.
  return (
    <FlatList
      aria-label={t('booking.countryCodeTitle')}
      data={options}
      initialNumToRender={14}
      keyboardShouldPersistTaps="handled"
      keyExtractor={({ code }) => code}
      renderItem={({ item }) => (
        <CountryRow onSelect={onSelect} option={item} selected={item.code === selectedCode} />
      )}
      role="radiogroup"
      showsVerticalScrollIndicator={false}
    />
  );
}

interface CountryRowProps extends Pick<CountryChoice, 'onSelect'> {
  option: PhoneCountryOption;
  /**
   * A boolean instead of the selected code, so that a new selection changes this prop only on rows
   * that gain or lose the mark.
   */
  selected: boolean;
}

/**
 * Typing renders the sheet again but not its parent, so `onSelect` stays the same function. Rows
 * that remain in the results can then skip rendering, as long as the search returns the same
 * option objects.
 */
const CountryRow = memo(function CountryRow({ option, selected, onSelect }: CountryRowProps) {
  const { locale } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  // The name in the user's language is both shown and, followed by the code, read by screen
  // readers. The flag is not part of the spoken label.
  const label = phoneCountryLabel(option, locale);
  return (
    <AppPressable
      aria-checked={selected}
      aria-label={`${label} ${option.code}`}
      onPress={() => onSelect(option.code)}
      role="radio"
      style={[styles.row, selected && styles.selected]}
    >
      <AppText variant="h2">{nationalityFlag(option.flagCode)}</AppText>
      <AppText color={selected ? 'primary' : 'textPrimary'} style={styles.code} variant="h3">
        {option.code}
      </AppText>
      <AppText numberOfLines={1} style={styles.label} variant="small">
        {label}
      </AppText>
      {selected ? <Icon color={colors.primary} name="checkmark-circle" size={22} /> : null}
    </AppPressable>
  );
});

const useStyles = createStyles(({ radius, spacing }) => ({
  body: { flexShrink: 1, gap: spacing.space2, paddingTop: spacing.space1 },
  empty: { paddingVertical: spacing.space6, textAlign: 'center' },
  row: {
    minHeight: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    paddingHorizontal: spacing.space3,
    borderRadius: radius.lg,
  },
  selected: { backgroundColor: surfaceColors.selected },
  code: { minWidth: 48 },
  label: { flex: 1 },
}));
