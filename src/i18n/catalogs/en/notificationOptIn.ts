/**
 * English texts for offering phone notifications, with a separate title and body for students and
 * coaches. The other texts are shared by both, so their wording has to suit either role.
 */
export const notificationOptIn = {
  studentTitle: "Don't miss your coach's response",
  studentBody:
    'Get coach confirmation, reschedule updates, lesson reminders, and new messages on time.',
  coachTitle: 'Stay ahead of new bookings',
  coachBody:
    'Get new-order, reschedule, lesson, dispute, and student-message updates as they happen.',
  enable: 'Enable notifications',
  openSettings: 'Open settings',
  notNow: 'Not now',
  enabledToast: 'Phone notifications enabled',
  failedToast: 'Notifications could not be enabled. Please try again.',
  changeInSettings: 'Change notifications for Tarnova in the settings of your browser or phone.',
};
