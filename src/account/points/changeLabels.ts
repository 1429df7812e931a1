import type { Locale } from '@/i18n/locales';

const LABELS = new Map<string, Record<Locale, string>>(
  Object.entries({
    register_bonus: { en: 'Registration bonus', 'zh-CN': '注册奖励', 'zh-TW': '註冊獎勵' },
    order_reward: { en: 'Lesson reward', 'zh-CN': '订单奖励', 'zh-TW': '訂單獎勵' },
    review_reward: { en: 'Review reward', 'zh-CN': '评价奖励', 'zh-TW': '評價獎勵' },
    invite_reward: { en: 'Invite reward', 'zh-CN': '邀请奖励', 'zh-TW': '邀請獎勵' },
    manual_adjust: { en: 'Manual grant', 'zh-CN': '手动发放', 'zh-TW': '手動發放' },
    payment_deduction: { en: 'Order redemption', 'zh-CN': '订单抵扣', 'zh-TW': '訂單抵扣' },
    expired: { en: 'Points expired', 'zh-CN': '积分到期', 'zh-TW': '點數到期' },
    refund_points_pending: { en: 'Refund pending', 'zh-CN': '退款处理中', 'zh-TW': '退款處理中' },
    refund_points_released: {
      en: 'Refund points restored',
      'zh-CN': '退款积分返还',
      'zh-TW': '退款點數返還',
    },
    refund_points_rollback: {
      en: 'Refund points cancelled',
      'zh-CN': '退款积分撤销',
      'zh-TW': '退款點數撤銷',
    },
  }),
);

/**
 * Returns the reason for a change of the balance. An unknown reason is shown as the server names
 * it.
 */
export function changeLabel(changeType: string, locale: Locale): string {
  return LABELS.get(changeType)?.[locale] ?? changeType.replace(/_/g, ' ');
}
