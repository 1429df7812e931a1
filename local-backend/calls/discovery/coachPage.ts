/*
 * Answers the public page of a bookable coach as one JSON object: profile, rating, media, free
 * time and a page of reviews. The reviews are loaded once and feed the average, the dimension
 * averages and the paged list. With `reviewsOnly=1` the route stops after the paged list, so
 * further reviews can be loaded without the rest. Invalid review paging is refused before that
 * branch, and invalid trip dates only when the full page is built.
 */
import { normalizeParameterizedCoachSearch } from '../../../src/domain/coachSearch';
import type { AddRoutes } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import { type Coach, INTRO_SLOT } from '../../data/coaches/coach';
import { certificateKey, portraitUrl, publishedMediaOf } from '../../data/coaches/coachFiles';
import { currencyOf, resortName } from '../../data/resorts';
import { dimensionAverages, ratingOf, type Review, reviewsOf } from '../../data/reviews/reviews';
import type { Call } from '../../hosted/call';
import type { Files } from '../../hosted/Files';
import { findBookableCoach } from '../../rules/coaches/gate';
import { addressOf } from '../../rules/coaches/media';
import { freeDaysOfTrip, hasFreeTime } from '../../rules/slots';

const MAX_REVIEWS = 50;

/** The public page of a coach. Unlike most responses, these are not wrapped in `{ ok, data }`. */
export const coachPage: AddRoutes = ({ web, state, files }) => {
  // The app shares links to the web site. Here, they open the coach in the app.
  web.get('/:locale{en|zh-CN|zh-TW}/coaches/:id', (call) =>
    call.redirect(`/coaches/${encodeURIComponent(call.req.param('id'))}`),
  );

  web.get('/api/coaches/:id', (call) => {
    const coach = findBookableCoach(state, call.req.param('id'));
    if (!coach) throw refusal(404, 'COACH_NOT_FOUND');
    const written = reviewsOf(state, coach.id);
    const page = reviewPage(call, written);
    if (call.req.query('reviewsOnly') === '1') return Response.json(page);

    const { locale } = call.req.query();
    const rating = ratingOf(written);
    return Response.json({
      ...profile(coach, locale),
      avgRating: rating.average,
      ratingCount: rating.count,
      sidebarDimensionAverages: dimensionAverages(written),
      videos: media(coach, files),
      hasAvailability: hasFreeTime(state, coach),
      availableDaysInTrip: freeDaysOfTrip(state, coach, trip(call)),
      ...page,
    });
  });
};

/**
 * Gives only the two dates to the normalizer of the coach search, so that a trip here follows the
 * same date rules. Any error it throws becomes a 400 refusal.
 */
function trip(call: Call) {
  const { dateStart, dateEnd } = call.req.query();
  try {
    return normalizeParameterizedCoachSearch({ dateStart, dateEnd });
  } catch {
    throw refusal(400, 'INVALID_DATES');
  }
}

function reviewPage(call: Call, written: Review[]) {
  const page = Number(call.req.query('reviewPage') ?? 1);
  const size = Number(call.req.query('reviewPageSize') ?? 6);
  // The condition is negated as a whole so that `NaN` from a non-numeric parameter is refused too.
  // A test like `page < 1 || size < 1` would let it through.
  if (!(page >= 1 && size >= 1 && size <= MAX_REVIEWS)) throw refusal(400, 'INVALID_PAGE');
  // Page 2 of size 6 takes the reviews from index 6 up to, but not including, 12. A page past the
  // end gives an empty list, while `reviewTotal` still counts all reviews. `scores` is taken out
  // of each review and not returned here.
  return {
    reviews: written.slice((page - 1) * size, page * size).map(({ scores, reply, ...review }) => ({
      ...review,
      coachReply: reply === null ? null : { content: reply },
    })),
    reviewPage: page,
    reviewPageSize: size,
    reviewTotal: written.length,
  };
}

function profile(coach: Coach, locale = 'en') {
  // Each resort gets the coach's prices, even an unconfirmed one, so a reader must check
  // `pricingConfirmed`. `includes` compares objects by identity, so `unpricedResorts` must hold
  // the same resort objects as `resorts`.
  const { bio, certifications, prices, unpricedResorts = [] } = coach;
  return {
    coachId: coach.id,
    publicName: coach.name,
    avatarUrl: portraitUrl(coach),
    // Show the text in the other language if the coach wrote only that one.
    bio: locale.startsWith('zh') ? (bio.zh ?? bio.en) : (bio.en ?? bio.zh),
    nationality: coach.nationality,
    sportType: coach.sport,
    coachLevel: coach.level,
    teachingExperienceYears: coach.years,
    teachingLanguages: coach.languages,
    teachingLanguageOtherName: coach.otherLanguage ?? null,
    teachingStyles: coach.styles,
    supportedResorts: coach.resorts.map((resort) => ({
      id: resort.id,
      name: resortName(resort, locale),
      pricingConfirmed: !unpricedResorts.includes(resort),
      privatePrice: prices.private,
      groupPrice: prices.group?.price ?? null,
      groupPriceMinRiders: prices.group?.min ?? null,
      groupPriceMaxRiders: prices.group?.max ?? null,
      settlementCurrency: currencyOf(resort),
    })),
    certificates: certifications.map((display, index) => ({
      displayKey: certificateKey(index),
      display: { ...display, matched: true },
    })),
    showCertificateSection: certifications.length > 0,
    showCertificateImages: certifications.length > 0,
  };
}

/** The intro video, if any, and the lesson photos. */
function media(coach: Coach, files: Files) {
  const shown = publishedMediaOf(coach);
  // An uploaded intro video borrows the first other medium as its thumbnail. If there is none, the
  // thumbnail is an empty string, as it is for all other media.
  const cover = shown.find(({ slot }) => slot !== INTRO_SLOT);
  return shown.map((medium) => {
    const needsCover = medium.slot === INTRO_SLOT && medium.source === 'upload';
    return {
      id: medium.id,
      sourceUrl: addressOf(medium, files),
      sourceType: medium.source,
      thumbnailUrl: needsCover && cover ? addressOf(cover, files) : '',
    };
  });
}
