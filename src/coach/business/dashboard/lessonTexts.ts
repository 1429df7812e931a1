import { dotted, NO_VALUE } from '@/domain/plainText';
import { isInstant, isTimeZone, timeLabelInTimezone } from '@/domain/zonedTime';
import { fill } from '@/i18n/fill';
import type { Translate } from '@/i18n/I18nProvider';

import type { LessonFacts } from '../records/operationsRecord';

/** On the clock of the coach's resorts, wherever the phone is. */
export function lessonTime(instant: string, zone: string): string {
  return isInstant(instant) && isTimeZone(zone) ? timeLabelInTimezone(instant, zone) : NO_VALUE;
}

function participantsText(count: number | null, t: Translate): string {
  if (count === null || count < 1) return '';
  if (count === 1) return t('coachOperations.participantSingle');
  return fill(t('coachOperations.participantPlural'), { count });
}

/** Where, what kind and for how many, as far as that is known. */
export function lessonFactsText(lesson: LessonFacts, t: Translate): string {
  const { resortName, lessonType, participantCount } = lesson;
  const isKnownType = lessonType === 'private' || lessonType === 'group';
  return dotted(
    resortName,
    isKnownType && t(`coachOperations.lessonType.${lessonType}`),
    participantsText(participantCount, t),
  );
}
