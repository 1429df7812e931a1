import { useMemo, useState } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { AppText } from '@/ui/content/AppText';
import { DetailPill } from '@/ui/content/DetailPill';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';

import { type CoachResortRecord, coachResortName } from '../../coachResort';
import { countryCodeToEmoji, getCountryLabel } from './countryOptions';
import { PickerButton } from './PickerButton';
import { PickerModal } from './PickerModal';
import { resortCountryOptions, resortOptions } from './resortOptions';

const MAX_RESORTS = 10;
const MAX_PILLS = 3;

interface ResortPickerProps {
  resorts: readonly CoachResortRecord[];
  selectedIds: readonly string[];
  onChange: (ids: string[]) => void;
}

/**
 * Lets the coach choose a country first and its resorts second. Every choice applies immediately.
 */
export function ResortPicker({ resorts, selectedIds, onChange }: ResortPickerProps) {
  const { t, locale } = useI18n();
  const styles = useStyles();
  const [open, setOpen] = useState(false);
  const [stageCountry, setStageCountry] = useState<string | null>(null);
  const chosen = resorts.filter(({ id }) => selectedIds.includes(id));
  const country = chosen[0]?.country_code ?? null;
  const count = selectedIds.length;
  const options = useMemo(
    () =>
      stageCountry
        ? resortOptions(resorts, stageCountry, locale)
        : resortCountryOptions(resorts, t, locale),
    [resorts, stageCountry, t, locale],
  );
  const withFlag = (code: string) => `${countryCodeToEmoji(code)} ${getCountryLabel(code, locale)}`;
  const close = () => setOpen(false);

  const countryStage = {
    title: t('coachLaunch.chooseServiceCountry'),
    searchPlaceholder: t('coachLaunch.countrySearchPlaceholder'),
    selected: country ? [country] : [],
    onPick: setStageCountry,
  };
  // The resorts of another country stay chosen until the first one is picked here.
  const staged = country === stageCountry ? selectedIds : [];
  const resortStage = (code: string) => ({
    title: withFlag(code),
    searchPlaceholder: t('coachLaunch.resortSearchPlaceholder'),
    hint: t('coachLaunch.resortSelectionLimit'),
    selected: staged,
    full: staged.length >= MAX_RESORTS,
    onBack: () => setStageCountry(null),
    onPick: (id: string) =>
      onChange(staged.includes(id) ? staged.filter((other) => other !== id) : [...staged, id]),
    footer: (
      <AppButton
        disabled={staged.length === 0}
        label={textForCount(t, locale, 'coachLaunch.confirmResorts', { count: staged.length })}
        onPress={close}
      />
    ),
  });

  return (
    <>
      <PickerButton
        detail={country ? withFlag(country) : t('coachLaunch.chooseCountryFirst')}
        emblem={{ icon: 'location-outline' }}
        label={t('coachLaunch.chooseResorts')}
        onPress={() => {
          setStageCountry(country);
          setOpen(true);
        }}
        value={count > 0 ? textForCount(t, locale, 'coachLaunch.resortsSelected', { count }) : ''}
      />
      {chosen.length > 0 ? (
        <View style={styles.pills}>
          {chosen.slice(0, MAX_PILLS).map((resort) => (
            <DetailPill
              key={resort.id}
              icon="snow-outline"
              label={coachResortName(resort, locale)}
              tone="strong"
            />
          ))}
          {chosen.length > MAX_PILLS ? (
            <AppText color="textSecondary" variant="caption">
              {`+${chosen.length - MAX_PILLS}`}
            </AppText>
          ) : null}
        </View>
      ) : null}
      <PickerModal
        {...(stageCountry ? resortStage(stageCountry) : countryStage)}
        onClose={close}
        options={options}
        visible={open}
      />
    </>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  pills: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.space2 },
}));
