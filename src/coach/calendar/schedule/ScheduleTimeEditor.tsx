import { useRef, useState } from 'react';
import { type LayoutChangeEvent, type ScrollView, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { Chip } from '@/ui/controls/Chip';
import { createStyles } from '@/ui/createStyles';
import { Rail } from '@/ui/lists/Rail';

import { TimeField } from '../TimeField';
import { halfHourTimeGrid, type RangeField, type WallTimeRange, withPickedTime } from '../timeGrid';

/** The width of the earlier times that stay visible before the selected one. */
const LEAD = 100;

interface ScheduleTimeEditorProps {
  range: WallTimeRange;
  minMinutes: number;
  onChange: (range: WallTimeRange) => void;
}

export function ScheduleTimeEditor({ range, minMinutes, onChange }: ScheduleTimeEditorProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const [field, setField] = useState<RangeField>('start');
  const rail = useRef<ScrollView>(null);

  function pick(time: string) {
    onChange(withPickedTime(range, field, time, minMinutes));
    setField('end');
  }
  const scrollIntoView = ({ nativeEvent }: LayoutChangeEvent) =>
    rail.current?.scrollTo({ x: Math.max(0, nativeEvent.layout.x - LEAD), animated: false });

  return (
    <>
      <SectionTitle
        subtitle={t('coachSchedule.editSlotHint')}
        title={t('coachSchedule.editSlot')}
        variant="h3"
      />
      <View style={styles.fields}>
        {(['start', 'end'] as const).map((name) => (
          <TimeField
            key={name}
            active={name === field}
            label={t(`coachSchedule.${name}`)}
            onPress={() => setField(name)}
            time={range[name]}
          />
        ))}
      </View>
      <AppText color="textSecondary" variant="caption">
        {t(field === 'start' ? 'coachSchedule.chooseStart' : 'coachSchedule.chooseEnd')}
      </AppText>
      <View aria-label={t(`coachSchedule.${field}`)} role="radiogroup">
        <Rail key={field} ref={rail}>
          {halfHourTimeGrid(field, range.start, minMinutes).map((time) => (
            <Chip
              key={time}
              active={time === range[field]}
              label={time}
              onLayout={time === range[field] ? scrollIntoView : undefined}
              onPress={() => pick(time)}
              role="radio"
            />
          ))}
        </Rail>
      </View>
    </>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  fields: { flexDirection: 'row', gap: spacing.space2 },
}));
