import type { MessageKey } from './catalogs/messageCatalog';

/**
 * The English texts for a count of one. The catalogs contain only the plural, which is all that
 * Chinese needs. A text with two counts has one singular for each of them, by the name of its
 * placeholder, and one for both.
 */
export const ENGLISH_SINGULARS = {
  'booking.availableSlotsCount': '1 slot',
  'booking.reviews': 'review',
  'booking.riderComposition': {
    adults: '1 adult · {children} children',
    children: '{adults} adults · 1 child',
    both: '1 adult · 1 child',
  },
  'booking.ridersUnit': ' rider',
  'coachInsights.replySuggestion': 'Reply to 1 review',
  'coachLaunch.acceptedCertCount': '1 accepted credential',
  'coachLaunch.availabilityDraftSummary': {
    days: '1 day · {count} time slots',
    count: '{days} days · 1 time slot',
    both: '1 day · 1 time slot',
  },
  'coachLaunch.confirmResorts': 'Confirm 1 resort',
  'coachLaunch.individualDateOverrides': '1 date uses a different time',
  'coachLaunch.photosUploaded': '1 photo uploaded.',
  'coachLaunch.previewExperience': '1 year of teaching experience',
  'coachLaunch.publishAvailabilityCount': 'Open 1 time slot',
  'coachLaunch.publishBlockedTimeCount': 'Block 1 time slot',
  'coachLaunch.resortCount': '1 available resort',
  'coachLaunch.resortsSelected': '1 resort selected',
  'coachLaunch.selectedDateCount': '1 date selected',
  'coachLaunch.timeRangeCount': '1 time range',
  'coachOperations.action.messagesBody': '1 conversation needs a reply',
  'coachOperations.action.ordersBody': '1 order is waiting for action',
  'coachOperations.action.reviewsBody': '1 review has not been answered',
  'coachSchedule.arrangementCount': '1 item',
  'messages.activeOrders': '1 active booking',
  'messages.relatedOrders': '1 related booking',
  'messages.time.hoursAgo': '1 hour ago',
  'messages.time.minutesAgo': '1 minute ago',
  'navigation.search.destinationCoachCount': '1 coach',
  'search.detailAvailabilityTripHint': '1 day may fit your trip',
  'search.detailExperienceYears': '1 year teaching experience',
  'search.detailReviewsBody': '{rating} average from 1 review',
  'search.detailTrustBody': '1 teaching credential verified by the platform.',
  'search.detailVerifiedCredentialCountShort': '1 credential verified',
  'search.matchDaysCompact': '1 day matches',
  'search.matchDaysInTrip': 'Matches 1 day in your trip',
  'search.matchReasonDate': 'Matches 1 day of your trip',
  'search.priceMostAvailable': '{range} has 1 coach available',
  'search.resultsCount': 'coach',
  'search.reviews': 'review',
  'search.ridersShort': 'rider',
  'search.viewCoachCount': 'View 1 coach',
} satisfies Partial<Record<MessageKey, string | Record<string, string>>>;
