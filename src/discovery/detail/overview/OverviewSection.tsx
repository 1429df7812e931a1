/*
 * Derives display values from the coach and the search that led to the page, then lays them out as
 * an availability notice, an optional pill with the number of days, and three fact rows. The
 * search's dates affect the notice and the pill, and its language codes affect the order of the
 * languages. Empty resort or language lists fall back to a general text.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import type { CoachSearchRouteParams } from '@/navigation/routes';
import { DetailPill } from '@/ui/content/DetailPill';

import type { MobileCoachDetail } from '../../coachDetailTypes';
import { levelText } from '../../common/coachTexts';
import { PageSection } from '../sections/PageSection';
import { AvailabilityBox } from './AvailabilityBox';
import { DetailFactRow } from './DetailFactRow';
import { teachingLanguageLabels } from './teachingLanguageLabels';

/**
 * Applied after sorting, so the least relevant languages are cut: of five, the last two are not
 * shown.
 */
const MAX_LANGUAGES = 3;

interface OverviewSectionProps {
  coach: MobileCoachDetail;
  search: CoachSearchRouteParams | undefined;
}

/**
 * Helps learners decide whether the coach suits them: availability, resorts, languages and level.
 */
export function OverviewSection({ coach, search = {} }: OverviewSectionProps) {
  const { locale, t } = useI18n();
  const { availableDaysInTrip: days, coachLevel, ctaState, supportedResorts = [] } = coach;
  // Both dates are required; a start without an end does not count as a trip.
  const isForTrip = Boolean(search.dateStart && search.dateEnd);
  // Dropping empty names avoids stray separators. If no name is left, the joined string is empty
  // and the row shows its fallback.
  const resorts = supportedResorts.map(({ name }) => name).filter(Boolean);
  const languages = teachingLanguageLabels(coach, search.languageCodes ?? [], locale, t);
  // The notice reads the day count inside `ctaState`, while the pill uses the coach's own. The
  // ternary hides the pill for 0 or undefined days; with a bare `&&`, a 0 would itself be
  // rendered.
  return (
    <PageSection subtitle={t('search.detailDecisionBody')} title={t('search.detailDecisionTitle')}>
      <AvailabilityBox isForTrip={isForTrip} state={ctaState} />
      {isForTrip && days ? (
        <DetailPill
          icon="calendar-outline"
          label={textForCount(t, locale, 'search.matchDaysInTrip', { days })}
          style={{ alignSelf: 'flex-start' }}
          tone="strong"
        />
      ) : null}
      <DetailFactRow
        caption={t('search.resortLabel')}
        icon="location-outline"
        value={resorts.join(' · ') || t('search.resortFlexible')}
      />
      <DetailFactRow
        caption={t('search.teachingLanguageLabel')}
        icon="language-outline"
        numberOfLines={2}
        value={languages.slice(0, MAX_LANGUAGES).join(' · ') || t('search.languageFlexible')}
      />
      <DetailFactRow
        caption={t('search.coachLevelLabel')}
        icon="medal-outline"
        numberOfLines={2}
        value={levelText(t, coachLevel)}
      />
    </PageSection>
  );
}
