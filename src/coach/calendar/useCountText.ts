/*
 * Builds count texts by handing `textForCount` both the translated text with the count filled in
 * and a fixed singular, along with the locale and count.
 */
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/singular';

/**
 * These keys are also the only ones the returned function accepts, so a new count text needs its
 * singular here.
 */
const SINGULARS = {
  'coachSchedule.arrangementCount': '1 item',
  'coachLaunch.timeRangeCount': '1 time range',
  'coachLaunch.selectedDateCount': '1 date selected',
  'coachLaunch.individualDateOverrides': '1 date uses a different time',
  'coachLaunch.publishAvailabilityCount': 'Open 1 time slot',
  'coachLaunch.publishBlockedTimeCount': 'Block 1 time slot',
} as const;

/** Formats the texts of the calendar that contain a count. */
export function useCountText() {
  const { t, locale } = useI18n();
  return (key: keyof typeof SINGULARS, count: number): string =>
    textForCount(locale, count, fill(t(key), { count }), SINGULARS[key]);
}
