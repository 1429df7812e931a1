import { View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { Icon } from '@/ui/content/Icon';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { ChoiceTile } from '@/ui/controls/ChoiceTile';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';
import { useTheme } from '@/ui/theme';

import type { BookingResort } from '../../bookingTypes';
import { IconTextRow } from '../../IconTextRow';
import { BOARD_TYPE_LABELS, LESSON_TYPE_LABELS } from '../lessonTexts';
import { groupRangeAt } from '../model/riders';
import type { StepProps } from '../stepProps';
import { useWizardFields } from '../useBookingWizard';
import { ResortChoice } from './ResortChoice';
import { RiderCounters } from './RiderCounters';

const BOARD_ICONS = { single_board: 'snow-outline', double_board: 'trail-sign-outline' } as const;

export function DetailsStep({ wizard, init }: StepProps) {
  const { t } = useI18n();
  const { selectedResort, bookableSportTypes } = useWizardFields(
    wizard,
    'selectedResort',
    'bookableSportTypes',
  );
  // What the learner still has to choose comes first.
  const hasBoardChoice = bookableSportTypes.length > 1;
  return (
    <>
      <SectionTitle title={t('booking.detailsTitle')} />
      <ResortChoice
        onSelect={wizard.setSelectedResortId}
        resorts={init.coachResorts}
        selected={selectedResort}
      />
      {selectedResort?.pricingConfirmed === false ? (
        <Notice text={t('booking.pricingMissing')} tone="warning" />
      ) : null}
      {hasBoardChoice ? <BoardChoice wizard={wizard} /> : null}
      <Card>
        <RiderCounters wizard={wizard} />
      </Card>
      {selectedResort ? <LessonCard resort={selectedResort} wizard={wizard} /> : null}
      {hasBoardChoice ? null : <BoardChoice wizard={wizard} />}
    </>
  );
}

interface LessonCardProps extends Pick<StepProps, 'wizard'> {
  resort: BookingResort;
}

/** Shows the kind of lesson that follows from the number of riders, and how its price is computed. */
function LessonCard({ wizard, resort }: LessonCardProps) {
  const { t } = useI18n();
  const { lessonType, groupAllowed } = useWizardFields(wizard, 'lessonType', 'groupAllowed');
  const isGroup = lessonType === 'group';
  const range = fill(t('booking.groupRange'), groupRangeAt(resort));
  return (
    <Card>
      <IconTextRow
        body={
          isGroup && groupAllowed
            ? fill(t('booking.groupPriceExplanation'), { range })
            : t('booking.privatePriceExplanation')
        }
        icon={isGroup ? 'people' : 'person'}
        title={t(LESSON_TYPE_LABELS[lessonType])}
      />
      {groupAllowed ? null : (
        <Notice
          text={t(resort.groupPrice ? 'booking.groupUnavailable' : 'booking.oneRiderOnly')}
          tone={isGroup ? 'warning' : 'neutral'}
        />
      )}
    </Card>
  );
}

function BoardChoice({ wizard }: Pick<StepProps, 'wizard'>) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { bookableSportTypes, sportType } = useWizardFields(
    wizard,
    'bookableSportTypes',
    'sportType',
  );
  return (
    <>
      <SectionTitle title={t('booking.sportType')} variant="h3" />
      <View aria-label={t('booking.sportType')} role="radiogroup" style={styles.boards}>
        {bookableSportTypes.map((type) => {
          const checked = type === sportType;
          return (
            <ChoiceTile
              key={type}
              checked={checked}
              onPress={() => wizard.setSportType(type)}
              role="radio"
              style={styles.board}
              ticked
            >
              <Icon
                color={checked ? colors.textLink : colors.textSecondary}
                name={BOARD_ICONS[type]}
                size={24}
              />
              <AppText color={checked ? 'primary' : 'textPrimary'} variant="h3">
                {t(BOARD_TYPE_LABELS[type])}
              </AppText>
            </ChoiceTile>
          );
        })}
      </View>
    </>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  boards: { flexDirection: 'row', gap: spacing.space2 },
  board: { flex: 1, alignItems: 'center', gap: spacing.space1, paddingVertical: spacing.space3 },
}));
