/*
 * Gives the sample learner and coach a past of notifications. Events with a fixed scenario go
 * through `notify`, and announcements with their own texts go through `announce`, each at its own
 * moment before the data set was loaded. A last pass then marks what is old as read, so it has to
 * follow both loops.
 */
import { DAY_MS } from '../../src/domain/durations';
import type { Backend } from '../backendContext';
import { inLanguage, type InThreeLanguages } from '../core/languages';
import { notifications } from '../data/notifications';
import type { Scenario } from '../data/notificationTitles';
import { people } from '../data/people';
import { announce, notify } from '../rules/notify';

/** Older notifications are marked as read. */
const UNREAD_DAYS = 2;

interface Announcement {
  daysAgo: number;
  title: InThreeLanguages;
  body: InThreeLanguages;
  /** The subject in the payload. Without one, a tap opens only the announcement. */
  kind?: 'order' | 'message';
}

/**
 * Texts are in English, simplified Chinese and traditional Chinese, in the order that inLanguage
 * picks from.
 */
const ANNOUNCEMENTS: Announcement[] = [
  {
    daysAgo: 0.2,
    title: ['Strong wind expected this weekend', '本周末预计有大风', '本週末預計有強風'],
    body: [
      'Some upper lifts may close. Agree on a meeting point lower down before your lesson.',
      '部分山顶缆车可能停运，建议课前约好山下的集合地点。',
      '部分山頂纜車可能停駛，建議課前約好山下的集合地點。',
    ],
  },
  {
    daysAgo: 4,
    kind: 'message',
    title: ['Keep your plans in Messages', '请在站内消息中沟通', '請在站內訊息中聯繫'],
    body: [
      'If something goes wrong, our team can only look at what was agreed there.',
      '如遇问题，平台只能依据站内消息中的约定协助处理。',
      '如遇問題，平台只能依據站內訊息中的約定協助處理。',
    ],
  },
  {
    daysAgo: 9,
    kind: 'order',
    title: ['Check your holiday lessons', '请确认假期课程', '請確認假期課程'],
    body: [
      'Roads and lifts will be busy. Look at your times and set out early.',
      '假期道路和缆车较为拥挤，请核对上课时间并提早出发。',
      '假期道路和纜車較為壅塞，請核對上課時間並提早出發。',
    ],
  },
  {
    daysAgo: 30,
    title: ['The season has begun', '新雪季开始了', '新雪季開始了'],
    body: [
      'The first resorts are open. Check your helmet and bindings before your first run.',
      '首批雪场已开放，首滑前请检查头盔和固定器。',
      '首批雪場已開放，首滑前請檢查安全帽和固定器。',
    ],
  },
];

/**
 * These need no texts here, since the scenario is all that `notify` is given.
 */
const PAST: [accountId: string, daysAgo: number, scenario: Scenario][] = [
  [people.learner.id, 365, 'auth.registration_complete'],
  [people.learner.id, 1, 'points.expiry_reminder'],
  [people.coach.id, 365, 'auth.registration_complete'],
  [people.coach.id, 362, 'coach.onboarding_approved'],
];

/**
 * Adds notifications that are not about orders. Run it last, because it marks all old notifications
 * as read.
 */
export function addSampleNotifications(backend: Backend): void {
  const { state } = backend;
  // Counts from the load time and not from `state.now()`, so the result is the same inside and
  // outside `asOf`.
  const ago = (days: number) => state.dataSet.loadedAt.getTime() - days * DAY_MS;
  for (const [accountId, daysAgo, scenario] of PAST) {
    state.asOf(ago(daysAgo), () => notify(backend, accountId, scenario));
  }
  for (const { id } of [people.learner, people.coach]) {
    for (const { daysAgo, title, body, kind } of ANNOUNCEMENTS) {
      // The body is a function, so its language is chosen when it is called with one. The title is
      // passed in all three languages.
      const news = { payload: { kind }, body: (language: string) => inLanguage(language, body) };
      state.asOf(ago(daysAgo), () => announce(backend, id, 'service.announcement', title, news));
    }
  }
  // Goes through the notifications of all accounts that exist by now, not only those added above.
  // The announcement from 0.2 days ago and the points reminder from yesterday stay unread; the one
  // from 4 days ago gets a reading time of 2 days ago.
  for (const notification of notifications(state)) {
    if (notification.createdAt < ago(UNREAD_DAYS)) notification.readAt = ago(UNREAD_DAYS);
  }
}
