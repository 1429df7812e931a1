import { memo, useState } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { type ObservableState, useObservableState } from '@/runtime/ObservableState';
import { AppButton } from '@/ui/controls/AppButton';
import { FieldButton } from '@/ui/controls/FieldButton';
import { createStyles } from '@/ui/createStyles';
import { cardSurface } from '@/ui/theme';

import { CalendarRangeModal } from '../common/CalendarRangeModal';
import { sportText } from '../common/coachTexts';
import { rangeText } from '../common/dateRange';
import { KeywordField } from '../common/KeywordField';
import { ridersText } from '../common/searchTexts';
import { EntryOptionSheet, type EntryOption } from './EntryOptionSheet';
import { type SearchChoices, searchedStyles, type SearchForm, stylesText } from './searchForm';

interface SearchFormCardProps {
  formState: ObservableState<SearchForm>;
  onSubmit: () => void;
}

export function SearchFormCard({ formState, onSubmit }: SearchFormCardProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const { keyword, resortId: _resortId, ...choices } = useObservableState(formState);
  const onEdit = formState.change;
  return (
    <View style={styles.card}>
      <KeywordField
        onChoose={({ type, id, label }) =>
          onEdit({ keyword: label, resortId: type === 'resort' ? id : undefined })
        }
        onEdit={(text) => onEdit({ keyword: text, resortId: undefined })}
        onSubmitEditing={onSubmit}
        value={keyword}
      />
      <ChoiceFields
        {...choices}
        onEdit={onEdit}
        teachingStyles={searchedStyles({ keyword, ...choices })}
      />
      <AppButton label={t('search.viewResults')} onPress={onSubmit} />
    </View>
  );
}

interface ChoiceFieldsProps extends SearchChoices {
  teachingStyles: readonly string[];
  onEdit: (changes: Partial<SearchChoices>) => void;
}

/**
 * The fields that open a sheet. Memoized, so that typing a keyword does not re-render them; the
 * code of a sheet is loaded when it first opens.
 */
const ChoiceFields = memo(function ChoiceFields({
  onEdit,
  teachingStyles,
  ...form
}: ChoiceFieldsProps) {
  const { locale, t } = useI18n();
  const [open, setOpen] = useState<EntryOption | 'dates'>();
  const close = () => setOpen(undefined);
  const setDates = (dateStart: string, dateEnd: string) => {
    onEdit({ dateStart, dateEnd });
    close();
  };
  const { dateStart, dateEnd, sportType } = form;
  return (
    <View>
      <FieldButton
        icon="calendar-outline"
        label={t('search.quickDateTitle')}
        onPress={() => setOpen('dates')}
        value={rangeText(locale, dateStart, dateEnd) ?? t('search.dateAny')}
      />
      <FieldButton
        icon="people-outline"
        label={t('search.quickRidersTitle')}
        onPress={() => setOpen('riders')}
        value={ridersText(t, locale, form.riders)}
      />
      <FieldButton
        icon="snow-outline"
        label={t('search.quickSportTitle')}
        onPress={() => setOpen('sport')}
        value={sportType ? sportText(t, sportType) : t('search.sportAll')}
      />
      <FieldButton
        icon="school-outline"
        label={t('search.teachingStyleLabel')}
        onPress={() => setOpen('teaching')}
        value={stylesText(teachingStyles, t)}
      />
      {open === 'dates' ? (
        <CalendarRangeModal
          initialEnd={dateEnd}
          initialStart={dateStart}
          onApply={setDates}
          onClear={() => setDates('', '')}
          onClose={close}
          visible
        />
      ) : (
        open && (
          <EntryOptionSheet
            form={form}
            onClose={close}
            onEdit={onEdit}
            open={open}
            teachingStyles={teachingStyles}
          />
        )
      )}
    </View>
  );
});

const useStyles = createStyles(({ spacing }) => ({
  card: {
    ...cardSurface,
    gap: spacing.space3,
    padding: spacing.space4,
  },
}));
