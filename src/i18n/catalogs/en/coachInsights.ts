/**
 * English texts for a coach's ratings and reviews. The translations must keep `{delta}` and
 * `{count}` exactly, since the catalog test compares placeholders by name.
 */
export const coachInsights = {
  rating: 'Rating',
  reviews: 'Reviews',
  pending: 'To reply',
  trend: '30-day rating change: {delta}',
  trendInsufficient: 'Not enough reviews for a reliable 30-day comparison.',
  insufficient: 'Not enough data',
  replySuggestion: 'Reply to {count} reviews',
  dimensions: {
    teaching_quality: 'Teaching quality',
    safety: 'Safety',
    communication: 'Communication',
    professionalism: 'Professionalism',
    interesting: 'Lesson experience',
  },
};
