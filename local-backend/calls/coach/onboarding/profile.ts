import { COACH_SEARCH_LANGUAGES, COACH_SEARCH_STYLES } from '../../../../src/domain/coachSearch';
import { numberOf, oneOf, textsOf } from '../../../../src/domain/fields';
import type { AddRoutes } from '../../../backendContext';
import { type JsonRecord, text } from '../../../core/json';
import { refusal } from '../../../core/Refusal';
import { type Coach, freeCancelDaysOf, standingOf, zoneOf } from '../../../data/coaches/coach';
import { mediaOf, portraitUrl, publishedMediaOf } from '../../../data/coaches/coachFiles';
import { findResort } from '../../../data/resorts';
import { ratingOf, reviewsOf } from '../../../data/reviews/reviews';
import { jsonBody } from '../../../hosted/call';
import { moveCalendar } from '../../../rules/coaches/calendar';
import { convertPrices, pricingPolicyOf } from '../../../rules/coaches/pricing';
import { containsPlatformName } from '../../../rules/platformName';
import { respond } from '../../responses';
import { COACH_API, requireCoachAccount } from '../coachAccount';
import { resortItemsOf } from '../resortView';
import { mediumView } from './media';

const POLICIES = ['flexible', 'standard', 'strict'] as const;

const publicRow = (coach: Coach) => ({
  public_name: coach.name,
  bio_zh: coach.bio.zh ?? null,
  bio_en: coach.bio.en ?? null,
  teaching_experience_years: coach.years,
  teaching_languages: coach.languages.length > 0 ? coach.languages : null,
  teaching_language_other_name: coach.otherLanguage ?? null,
  teaching_styles: coach.styles.length > 0 ? coach.styles : null,
  cancellation_policy: coach.cancellationPolicy ?? 'flexible',
  free_cancel_days: freeCancelDaysOf(coach),
  coach_level_approved: standingOf(coach) === 'approved' ? coach.level : null,
  sport_type: standingOf(coach) === 'new' ? null : coach.sport,
});

/** Reads a list of 1 to `most` different known values, or ends the request. */
function chosen<Value>(sent: unknown, most: number, find: (code: string) => Value | undefined) {
  const codes = [...new Set(textsOf(sent))];
  const values = codes.flatMap((code) => find(code) ?? []);
  if (codes.length < 1 || codes.length > most || values.length < codes.length) {
    throw refusal(400, 'INVALID_PROFILE');
  }
  return values;
}

function sentProfile(form: JsonRecord) {
  const [name, zh, en] = [
    text(form.publicName).trim(),
    text(form.bioZh).trim(),
    text(form.bioEn).trim(),
  ];
  const years = numberOf(form.teachingExperienceYears) ?? NaN;
  const languages = chosen(form.teachingLanguages, 3, (code) =>
    oneOf(COACH_SEARCH_LANGUAGES, code),
  );
  const styles = chosen(form.teachingStyles, 6, (code) => oneOf(COACH_SEARCH_STYLES, code));
  const otherLanguage = languages.includes('other')
    ? text(form.teachingLanguageOtherName).trim()
    : undefined;
  const cancellationPolicy = oneOf(POLICIES, form.cancellationPolicy);
  const resorts = chosen(form.resortIds, 10, findResort);
  const isSound =
    name &&
    name.length <= 120 &&
    !containsPlatformName(name) &&
    (zh || en) &&
    Math.max(zh.length, en.length) <= 8000 &&
    Number.isInteger(years) &&
    years >= 0 &&
    years <= 60 &&
    otherLanguage !== '';
  if (!isSound || !cancellationPolicy) throw refusal(400, 'INVALID_PROFILE');
  if (new Set(resorts.map(({ country }) => country)).size > 1) {
    throw refusal(400, 'RESORT_COUNTRY_MISMATCH');
  }
  const bio = { ...(zh && { zh }), ...(en && { en }) };
  return { name, bio, years, languages, otherLanguage, styles, cancellationPolicy, resorts };
}

/** A coach's public profile. Changes are published as soon as they are saved. */
export const coachProfile: AddRoutes = (backend) => {
  const { web, state, files } = backend;
  const path = `${COACH_API}/profile`;

  web.get(path, (call) => {
    const coach = requireCoachAccount(state, call);
    return respond({
      profile: { ...publicRow(coach), real_name: coach.legalName },
      media: mediaOf(coach).map((medium) => mediumView(medium, files)),
      resortItems: resortItemsOf(coach),
      avatarUrl: portraitUrl(coach) || null,
    });
  });

  web.patch(path, async (call) => {
    const coach = requireCoachAccount(state, call);
    const profile = sentProfile(await jsonBody(call));
    const { currency } = pricingPolicyOf(coach);
    moveCalendar(state, coach, zoneOf(profile));
    Object.assign(coach, profile);
    convertPrices(backend, coach, currency);
    return respond();
  });

  web.get(`${path}/preview`, (call) => {
    const coach = requireCoachAccount(state, call);
    const { average, count } = ratingOf(reviewsOf(state, coach.id));
    return respond({
      coach: {
        ...publicRow(coach),
        avatarUrl: portraitUrl(coach) || null,
        avg_rating: average,
        rating_count: count,
        media: publishedMediaOf(coach).map((medium) => mediumView(medium, files)),
        resorts: resortItemsOf(coach),
      },
    });
  });
};
