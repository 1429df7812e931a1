import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/controls/AppButton';
import { OptionRow } from '@/ui/controls/OptionRow';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { SingleSelectFilterSheet } from '@/ui/overlays/SingleSelectFilterSheet';

import { TEACHING_STYLE_OPTIONS } from '../common/coachTexts';
import { ridersText, sportOptions } from '../common/searchTexts';
import { withStyleToggled } from '../common/teachingStyles';
import { SEARCH_RIDERS } from '../searchParams';
import type { SearchChoices } from './searchForm';

/** A field of the search form that opens a sheet of options. */
export type EntryOption = 'riders' | 'sport' | 'teaching';

interface EntryOptionSheetProps {
  open: EntryOption;
  form: SearchChoices;
  /** Those that the user has chosen, or the default ones. */
  teachingStyles: readonly string[];
  onEdit: (changes: Partial<SearchChoices>) => void;
  onClose: () => void;
}

export function EntryOptionSheet({
  open,
  form,
  teachingStyles,
  onEdit,
  onClose,
}: EntryOptionSheetProps) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const { riders, sportType, teachingStyleCodes } = form;
  const closeLabel = t('common.close');
  return (
    <>
      <SingleSelectFilterSheet
        closeLabel={closeLabel}
        onClose={onClose}
        onSelect={(choice) => onEdit({ riders: Number(choice) })}
        options={SEARCH_RIDERS.map((count) => ({
          value: `${count}`,
          label: ridersText(t, locale, count),
        }))}
        selectedValue={`${riders}`}
        title={t('search.quickRidersTitle')}
        visible={open === 'riders'}
      />
      <SingleSelectFilterSheet
        closeLabel={closeLabel}
        onClose={onClose}
        onSelect={(choice) => onEdit({ sportType: choice === 'all' ? undefined : choice })}
        options={sportOptions(t)}
        selectedValue={sportType ?? 'all'}
        title={t('search.quickSportTitle')}
        visible={open === 'sport'}
      />
      <BottomSheet
        closeButton
        closeLabel={closeLabel}
        footer={<AppButton label={t('search.applyFilters')} onPress={onClose} />}
        maxHeightShare={0.82}
        onClose={onClose}
        title={t('search.teachingStyleLabel')}
        visible={open === 'teaching'}
      >
        <View style={styles.options}>
          {TEACHING_STYLE_OPTIONS.map(({ code, label }) => (
            <OptionRow
              key={code}
              active={teachingStyles.includes(code)}
              label={t(label)}
              onPress={() =>
                onEdit({
                  teachingStyleCodes: withStyleToggled(teachingStyles, code, {
                    areDefault: teachingStyleCodes === undefined,
                  }),
                })
              }
              role="checkbox"
            />
          ))}
        </View>
      </BottomSheet>
    </>
  );
}

const useStyles = createStyles(({ spacing }) => ({ options: { gap: spacing.space2 } }));
