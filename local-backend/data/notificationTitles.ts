/*
 * Maps each notification scenario to its fixed title in English, simplified Chinese and
 * traditional Chinese, in that order. The table is plain data with no function and no state: a
 * scenario key leads straight to its three texts, in the same type that a stored notification uses
 * for its title. Many order events have one key ending in _student and another ending in _coach,
 * because the same event can mean something different to each side. The type at the end is derived
 * from the keys of the table, so the list of scenarios and the titles cannot drift apart.
 */
import type { InThreeLanguages } from '../core/languages';

/**
 * The satisfies clause at the end checks that each value has its three texts but keeps the exact
 * keys, which an annotation as a Record would widen to string. Position decides the language, so
 * swapped texts still compile and then appear in the wrong language. Where both Chinese texts are
 * the same, as for order.payment_received_student, the text is given twice because the third place
 * must be filled. The order of entries matters only to the comment about the next seven: an entry
 * added between order.unanswered_student and order.reschedule_unanswered_coach makes its count
 * wrong.
 */
export const NOTIFICATION_TITLES = {
  'auth.registration_complete': ['Welcome to Tarnova', '欢迎加入 Tarnova', '歡迎加入 Tarnova'],
  'points.invite_reward_inviter': [
    'Your invitation earned you points',
    '邀请奖励积分已到账',
    '邀請獎勵點數已入帳',
  ],
  'points.invite_reward_invitee': [
    'Your welcome points have arrived',
    '受邀奖励积分已到账',
    '受邀獎勵點數已入帳',
  ],
  'points.expiry_reminder': [
    'Some of your points expire soon',
    '部分积分即将到期',
    '部分點數即將到期',
  ],
  'points.ledger_change': ['Your points have changed', '积分有变动', '點數有異動'],
  'order.payment_received_student': ['Payment received', '付款成功', '付款成功'],
  'order.payment_received_coach': [
    'A new booking waits for your answer',
    '有新预约等待你确认',
    '有新預訂等待你確認',
  ],
  'order.coach_confirmed_student': [
    'Your coach accepted the booking',
    '教练已接受预约',
    '教練已接受預訂',
  ],
  'order.coach_rejected_student': [
    'Your coach cannot take the lesson',
    '教练无法接受这次预约',
    '教練無法接受這次預訂',
  ],
  'order.reschedule_requested_coach': [
    'A student asks for another time',
    '学员申请改期',
    '學員申請改期',
  ],
  'order.reschedule_approved_student': ['Your new time is confirmed', '改期已确认', '改期已確認'],
  'order.reschedule_rejected_student': [
    'Your lesson keeps its original time',
    '改期未通过，原时间不变',
    '改期未通過，維持原時間',
  ],
  // The app has no specific page for the next seven: it opens the order in the payload, or else
  // shows only the notification.
  'order.unanswered_student': [
    'Your coach did not answer; you are refunded',
    '教练未及时确认，正在为你退款',
    '教練未及時確認，正在為你退款',
  ],
  'order.dispute_unanswered_student': [
    'Your coach did not answer, our team now reviews your report',
    '教练未及时回复，平台正在审核你的反馈',
    '教練未及時回覆，平台正在審核你的回報',
  ],
  'order.dispute_unanswered_coach': [
    'You did not answer a report in time, our team now reviews it',
    '你未及时回复学员反馈，平台正在审核',
    '你未及時回覆學員回報，平台正在審核',
  ],
  'coach.prices_converted': ['Please check your prices', '请核对你的价格', '請核對你的價格'],
  'order.request_unanswered_coach': [
    'You did not answer in time, the student is refunded',
    '你没有及时回复，学员已获退款',
    '你未及時回覆，已退款給學員',
  ],
  'order.reschedule_unanswered_student': [
    'Your coach did not answer in time, the original time stands',
    '教练未及时回复，原时间不变',
    '教練未及時回覆，維持原時間',
  ],
  'order.reschedule_unanswered_coach': [
    'You did not answer in time, the lesson keeps its original time',
    '你没有及时回复改期申请，原时间不变',
    '你未及時回覆改期申請，維持原時間',
  ],
  'order.cancelled_refund_student': ['Your refund is complete', '退款已完成', '退款已完成'],
  'order.cancelled_refund_coach': [
    'A booking was cancelled and refunded',
    '订单已取消并退款',
    '訂單已取消並退款',
  ],
  'order.cancelled_unpaid_student': [
    'Your unpaid booking was closed',
    '未支付订单已关闭',
    '未付款訂單已關閉',
  ],
  'order.cancelled_paid_student': [
    'Your booking is cancelled, the refund is on its way',
    '订单已取消，正在退款',
    '訂單已取消，正在退款',
  ],
  'order.cancelled_coach': ['An unpaid booking was closed', '未支付订单已关闭', '未付款訂單已關閉'],
  'order.lesson_reminder_24h_student': [
    'Your lesson starts within a day',
    '课程将在 24 小时内开始',
    '課程將在 24 小時內開始',
  ],
  'order.lesson_reminder_24h_coach': [
    'You teach within a day',
    '24 小时内有课程',
    '24 小時內有課程',
  ],
  'order.completion_pending_student': [
    'Please confirm that your lesson took place',
    '请确认课程已完成',
    '請確認課程已完成',
  ],
  'order.completion_pending_coach': [
    'The lesson waits for the student’s confirmation',
    '课程等待学员确认完成',
    '課程等待學員確認完成',
  ],
  'order.auto_completed_student': ['Your lesson is completed', '课程已自动完成', '課程已自動完成'],
  'order.auto_completed_coach': [
    'Your earnings are in your wallet',
    '课程收入已存入钱包',
    '課程收入已存入錢包',
  ],
  'review.pending_reminder_student': [
    'How was your lesson?',
    '这节课怎么样？来写条评价吧',
    '這堂課如何？來寫則評價吧',
  ],
  'coach.onboarding_approved': ['Your application is approved', '教练申请已通过', '教練申請已通過'],
  'coach.onboarding_rejected': [
    'Your application needs changes',
    '教练申请需要修改',
    '教練申請需要修改',
  ],
  'coach.payout_credited': ['Your withdrawal was paid', '提现已到账', '提領已入帳'],
  'coach.payout_manual_in_progress': [
    'Your withdrawal is being processed',
    '提现处理中',
    '提領處理中',
  ],
  'coach.payout_manual_closed': ['Your withdrawal is closed', '提现已结束', '提領已結束'],
  'coach.payout_failed': ['Your withdrawal was not paid', '提现未成功', '提領未成功'],
  'order.dispute_submitted_coach': [
    'A student reported a problem',
    '学员反馈了课程问题',
    '學員回報了課程問題',
  ],
  'order.dispute_submitted_student': ['We have your report', '已收到你的反馈', '已收到你的回報'],
  'order.dispute_coach_agreed_refund_student': [
    'Your coach agreed to a refund',
    '教练已同意退款',
    '教練已同意退款',
  ],
  'order.dispute_coach_disagreed_student': [
    'Our team now reviews your report',
    '平台正在审核你的反馈',
    '平台正在審核你的回報',
  ],
  'order.dispute_admin_resolved_student': [
    'Your report was decided',
    '你的反馈已有处理结果',
    '你的回報已有處理結果',
  ],
  'order.dispute_admin_resolved_coach': [
    'A student’s report was decided',
    '学员反馈已有处理结果',
    '學員回報已有處理結果',
  ],
  'order.reschedule_topup_required_student': [
    'Pay the difference to confirm your new time',
    '补足差价即可确认改期',
    '補足差額即可確認改期',
  ],
  'order.reschedule_topup_expired_student': [
    'The difference was not paid in time',
    '补差价已超时，原时间不变',
    '補差額已逾時，維持原時間',
  ],
  'order.reschedule_topup_expired_coach': [
    'The lesson keeps its original time',
    '学员未补差价，原时间不变',
    '學員未補差額，維持原時間',
  ],
  'order.reschedule_topup_withdrawn_student': [
    'You kept the original time',
    '已保留原上课时间',
    '已保留原上課時間',
  ],
  'order.reschedule_topup_withdrawn_coach': [
    'The student kept the original time',
    '学员保留了原上课时间',
    '學員保留了原上課時間',
  ],
  'order.reschedule_topup_platform_covered_student': [
    'Your new time is confirmed, the difference is on us',
    '改期已确认，差价由平台承担',
    '改期已確認，差額由平台負擔',
  ],
  'order.reschedule_topup_platform_covered_coach': [
    'The new time is confirmed',
    '改期已确认',
    '改期已確認',
  ],
  'order.reschedule_topup_paid_student': [
    'Difference paid, your new time is confirmed',
    '差价已支付，改期已确认',
    '差額已支付，改期已確認',
  ],
  'order.reschedule_topup_paid_coach': [
    'The student paid the difference',
    '学员已补差价，改期已确认',
    '學員已補差額，改期已確認',
  ],
  'order.refund_failed_student': [
    'Your refund needs our attention',
    '退款遇到问题，我们正在处理',
    '退款遇到問題，我們正在處理',
  ],
} satisfies Record<string, InThreeLanguages>;

/**
 * The union of the exact keys above, so a new entry in the table extends it without a second edit.
 * For example, order.cancelled_coach is a Scenario, but order.cancelled is refused at compile time
 * because no entry has that key. After a key is renamed, code typed with Scenario stops compiling
 * wherever it still uses the old one. The check does not exist at run time, and a stored
 * notification keeps its scenario as a plain string, so such a string must be narrowed before it
 * can index the table; a key without an entry would give undefined instead of a title.
 */
export type Scenario = keyof typeof NOTIFICATION_TITLES;
