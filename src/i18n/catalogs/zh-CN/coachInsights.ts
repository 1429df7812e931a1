/*
 * Simplified Chinese texts for a coach's ratings and reviews.
 */
import type { MessageCatalog } from '../messageCatalog';

/**
 * `{delta}` and `{count}` stay untranslated and may stand anywhere in the sentence.
 */
export const coachInsights: MessageCatalog['coachInsights'] = {
  rating: '评分',
  reviews: '评价',
  pending: '待回复',
  trend: '近 30 天评分变化：{delta}',
  trendInsufficient: '评价数量不足，暂时无法可靠地比较近 30 天的变化。',
  insufficient: '数据不足',
  replySuggestion: '有 {count} 条评价待回复',
  dimensions: {
    teaching_quality: '教学质量',
    safety: '安全',
    communication: '沟通',
    professionalism: '专业度',
    interesting: '课程体验',
  },
};
