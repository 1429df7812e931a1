/*
 * Shows the buttons, choices and input fields of the app, each group in its own component with its
 * own state. Typing in a field therefore does not render the buttons or choices again.
 * `ControlGallery` only puts the three groups in order. Labels reuse existing translations, so
 * they change with the language but often do not describe the control they stand on.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';

import { AppText } from '../content/AppText';
import { Icon } from '../content/Icon';
import { IconDisc } from '../content/IconDisc';
import { AppButton } from '../controls/AppButton';
import { AppPressable } from '../controls/AppPressable';
import { AppTextInput } from '../controls/AppTextInput';
import { ChoiceTile } from '../controls/ChoiceTile';
import { IconButton } from '../controls/IconButton';
import { OptionRow } from '../controls/OptionRow';
import { PhoneInput } from '../controls/PhoneInput';
import { SystemAvatarGrid } from '../controls/SystemAvatarGrid';
import { createStyles } from '../createStyles';
import { CountryCodeButton } from '../overlays/CountryCodeButton';
import { theme } from '../theme';
import { GallerySection } from './GallerySection';

/**
 * `as const` keeps the literal types, so that each entry fits the `variant` property instead of
 * widening to `string`.
 */
const VARIANTS = ['primary', 'secondary', 'danger'] as const;

/**
 * The first section maps `VARIANTS` twice, once idle and once loading. The equal keys do not
 * clash, because React compares keys only within one array and each `map` makes its own.
 */
function Buttons() {
  const { t } = useI18n();
  // The button rows and the choice tiles use the same `row` style. The sheet is built once for a
  // theme and then shared, so calling the hook in both components costs only a lookup.
  const styles = useStyles();
  return (
    <>
      <GallerySection name="AppButton">
        {VARIANTS.map((variant) => (
          <AppButton key={variant} label={t('common.retry')} variant={variant} />
        ))}
        <AppButton disabled label={t('common.retry')} />
        {VARIANTS.map((variant) => (
          <AppButton key={variant} label={t('common.loading')} loading variant={variant} />
        ))}
      </GallerySection>
      <GallerySection name="AppButton: sm">
        <View style={styles.row}>
          {VARIANTS.map((variant) => (
            <AppButton key={variant} label={t('common.cancel')} size="sm" variant={variant} />
          ))}
          <AppButton disabled label={t('common.cancel')} size="sm" />
          <AppButton label={t('common.cancel')} loading size="sm" variant="secondary" />
        </View>
      </GallerySection>
      <GallerySection name="IconDisc, IconButton, AppPressable">
        <View style={styles.row}>
          <IconDisc icon="person" />
          <IconButton icon="chevron-back" label={t('common.back')} />
          <IconButton color={theme.colors.danger} icon="heart" label={t('common.undo')} />
          <IconButton disabled icon="close" label={t('common.close')} />
          <AppPressable style={styles.surface}>
            <AppText>{t('common.appName')}</AppText>
            <Icon color={theme.colors.textSecondary} name="chevron-forward" />
          </AppPressable>
        </View>
      </GallerySection>
    </>
  );
}

/**
 * Mixes two kinds of field. The first is controlled by `text`, so it shows only what the state
 * holds. Those with `defaultValue` get just a starting text and keep later input themselves, which
 * is why they need no state here.
 */
function Fields() {
  const { t } = useI18n();
  const [text, setText] = useState('');
  // The password starts hidden. This one flag sets `secureTextEntry` to its opposite and also
  // picks the icon and label of the eye button, so the button names what the next press does:
  // `auth.showPassword` while hidden, `auth.hidePassword` while visible.
  const [visible, setVisible] = useState(false);
  // The country code is kept apart from the phone number. The button shows it and replaces it with
  // whatever it passes to `onSelect`.
  const [code, setCode] = useState('+81');
  return (
    <GallerySection name="AppTextInput, PhoneInput">
      <AppTextInput
        hint={t('state.emptyBody')}
        label={t('common.appName')}
        onChangeText={setText}
        placeholder={t('common.startupTitle')}
        value={text}
      />
      <AppTextInput
        defaultValue="powder"
        label={t('auth.showPassword')}
        secureTextEntry={!visible}
        trailing={
          <IconButton
            icon={visible ? 'eye-off-outline' : 'eye-outline'}
            label={t(visible ? 'auth.hidePassword' : 'auth.showPassword')}
            onPress={() => setVisible(!visible)}
          />
        }
      />
      <AppTextInput
        defaultValue="rider@"
        error={t('state.errorBody')}
        label={t('state.errorTitle')}
      />
      <AppTextInput defaultValue="TN-2047" editable={false} label={t('state.emptyTitle')} />
      <PhoneInput
        countryCode={
          <CountryCodeButton code={code} label={t('auth.countryCode')} onSelect={setCode} />
        }
        label={t('auth.phoneNumber')}
      />
      <AppTextInput aria-label={t('common.undo')} multiline placeholder={t('state.emptyBody')} />
    </GallerySection>
  );
}

/**
 * All the choices in this section read and write the single `chosen` value, so a press in one
 * control shows in the others. The two option rows only ever set '1'. Pressing them again does not
 * clear them, and they become inactive once another tile or avatar is chosen.
 */
function Choices() {
  const { t } = useI18n();
  const styles = useStyles();
  // Holds just the last character of an avatar id. With '1' the grid gets `skier-01`, and choosing
  // `skier-02` stores '2', which also checks the second tile. Choosing `skier-03` stores '3', so
  // no row or tile is active. The round trip works only for ids made of `skier-0` and one more
  // character.
  const [chosen, setChosen] = useState('1');
  return (
    <GallerySection name="OptionRow, ChoiceTile, SystemAvatarGrid">
      <OptionRow active={chosen === '1'} label="1" onPress={() => setChosen('1')} />
      <OptionRow
        active={chosen === '1'}
        icon="snow-outline"
        label="1"
        onPress={() => setChosen('1')}
        role="checkbox"
      />
      <View style={styles.row}>
        {['1', '2'].map((option) => (
          <ChoiceTile
            key={option}
            checked={option === chosen}
            onPress={() => setChosen(option)}
            role="radio"
            ticked
          >
            <AppText>{t('common.appName')}</AppText>
          </ChoiceTile>
        ))}
      </View>
      <SystemAvatarGrid
        chosenId={`skier-0${chosen}`}
        label={t('common.appName')}
        onChoose={(id) => setChosen(id.slice(-1))}
        optionLabel={String}
      />
    </GallerySection>
  );
}

/**
 * Returns a fragment, so that the sections become direct children of the surrounding view and its
 * gap applies between them.
 */
export function ControlGallery() {
  return (
    <>
      <Buttons />
      <Choices />
      <Fields />
    </>
  );
}

/**
 * The components above may use this constant because they read it only when they render, after the
 * whole module has been evaluated. `row` wraps, so that buttons which do not fit move to a new
 * line, and `surface` grows to take the width that is left in its row.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.space2 },
  surface: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacing.space3,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
  },
}));
