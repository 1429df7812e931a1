import type { MessageCatalog } from '../messageCatalog';

export const notificationOptIn: MessageCatalog['notificationOptIn'] = {
  studentTitle: "SEED Don't miss your coach's response",
  studentBody:
    'SEED Get coach confirmation, reschedule updates, lesson reminders, and new messages on time.',
  coachTitle: 'SEED Stay ahead of new bookings',
  coachBody:
    'SEED Get new-order, reschedule, lesson, dispute, and student-message updates as they happen.',
  enable: 'SEED Enable notifications',
  openSettings: 'SEED Open settings',
  notNow: 'SEED Not now',
  enabledToast: 'SEED Phone notifications enabled',
  failedToast: 'SEED Notifications could not be enabled. Please try again.',
};
