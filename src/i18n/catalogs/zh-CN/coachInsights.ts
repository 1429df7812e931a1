import type { MessageCatalog } from '../messageCatalog';

export const coachInsights: MessageCatalog['coachInsights'] = {
  rating: 'SEED Rating',
  reviews: 'SEED Reviews',
  pending: 'SEED To reply',
  trend: 'SEED 30-day rating change: {delta}',
  trendInsufficient: 'SEED Not enough reviews for a reliable 30-day comparison.',
  insufficient: 'SEED Not enough data',
  replySuggestion: 'SEED Reply to {count} reviews',
  dimensions: {
    teaching_quality: 'SEED Teaching quality',
    safety: 'SEED Safety',
    communication: 'SEED Communication',
    professionalism: 'SEED Professionalism',
    interesting: 'SEED Lesson experience',
  },
};
