import { dotted, NO_VALUE } from '@/domain/plainText';
import { isInstant, isTimeZone, timeLabelInTimezone } from '@/domain/zonedTime';
import { fill } from '@/i18n/fill';
import type { Translate } from '@/i18n/I18nProvider';

import type { LessonFacts } from '../records/operationsRecord';

/** Formats a time in the time zone of the coach's resorts, not in that of the phone. */
export function lessonTime(instant: string, zone: string): string {
  return isInstant(instant) && isTimeZone(zone) ? timeLabelInTimezone(instant, zone) : NO_VALUE;
}

function participantsText(count: number | null, t: Translate): string {
  if (count === null || count < 1) return '';
  if (count === 1) return t('coachOperations.participantSingle');
  return fill(t('coachOperations.participantPlural'), { count });
}

/** Returns the place, type and size of a lesson, as far as they are known. */
export function lessonFactsText(lesson: LessonFacts, t: Translate): string {
  const { resortName, lessonType, participantCount } = lesson;
  const isKnownType = lessonType === 'private' || lessonType === 'group';
  return dotted(
    resortName,
    isKnownType && t(`coachOperations.lessonType.${lessonType}`),
    participantsText(participantCount, t),
  );
}
