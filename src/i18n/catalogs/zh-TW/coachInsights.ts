/*
 * Traditional Chinese texts for a coach's ratings and reviews.
 */
import type { MessageCatalog } from '../messageCatalog';

/**
 * The snake_case names under `dimensions` are part of the keys and must stay.
 */
export const coachInsights: MessageCatalog['coachInsights'] = {
  rating: '評分',
  reviews: '評價',
  pending: '待回覆',
  trend: '近 30 天評分變化：{delta}',
  trendInsufficient: '評價數量不足，暫時無法可靠地比較近 30 天的變化。',
  insufficient: '資料不足',
  replySuggestion: '有 {count} 則評價待回覆',
  dimensions: {
    teaching_quality: '教學品質',
    safety: '安全',
    communication: '溝通',
    professionalism: '專業度',
    interesting: '課程體驗',
  },
};
