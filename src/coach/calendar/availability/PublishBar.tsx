/*
 * Sums up the draft as a number of days and time ranges, names what stands in the way of
 * publishing, and holds the publish button. Everything shown is derived from the props on each
 * render, and publishing itself is left to the parent.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { ActionBar } from '@/ui/layout/ActionBar';

import { type Draft, draftProblem, rangesOn } from './draft';
import { rangesLabel } from './TimeRangeList';

const BUTTON_TEXTS = {
  create: 'coachLaunch.publishAvailabilityCount',
  block: 'coachLaunch.publishBlockedTimeCount',
} as const;

interface PublishBarProps {
  draft: Draft;
  windowEnd: string;
  publishing: boolean;
  onPublish: () => void;
}

export function PublishBar({ draft, windowEnd, publishing, onPublish }: PublishBarProps) {
  const { t, locale } = useI18n();
  const days = draft.dates.length;
  // Adds up the ranges date by date, because a date can have its own. Three dates with two default
  // ranges, one of them overridden with a single range, give 2 + 2 + 1 = 5.
  const count = draft.dates.flatMap((date) => rangesOn(draft, date)).length;
  // A problem disables the button in any case, but its text waits until a date is chosen, so an
  // untouched draft does not open with an error.
  const problem = draftProblem(draft, windowEnd);
  return (
    <ActionBar>
      <View aria-live="polite">
        <AppText variant="h3">
          {textForCount(t, locale, 'coachLaunch.availabilityDraftSummary', { days, count })}
        </AppText>
        <AppText color="textSecondary" variant="caption">
          {rangesLabel(draft.ranges)}
        </AppText>
        {problem && days > 0 ? (
          <AppText color="danger" variant="caption">
            {t(`coachLaunch.${problem}`)}
          </AppText>
        ) : null}
      </View>
      <AppButton
        disabled={problem !== undefined}
        label={textForCount(t, locale, BUTTON_TEXTS[draft.mode], { count })}
        loading={publishing}
        onPress={onPublish}
      />
    </ActionBar>
  );
}
