/*
 * Traditional Chinese texts that invite the user to turn on notifications, with a separate title
 * and body for students and coaches.
 */
import type { MessageCatalog } from '../messageCatalog';

export const notificationOptIn: MessageCatalog['notificationOptIn'] = {
  studentTitle: '別錯過教練的回覆',
  studentBody: '即時收到教練確認、改期、上課提醒與新訊息。',
  coachTitle: '搶先掌握新預訂',
  coachBody: '新訂單、改期、課程、爭議與學員訊息，一有動態就通知你。',
  enable: '開啟通知',
  openSettings: '開啟設定',
  notNow: '暫時不要',
  enabledToast: '手機通知已開啟',
  failedToast: '無法開啟通知，請重試。',
  changeInSettings: '請在瀏覽器或手機的設定中變更 Tarnova 的通知權限。',
};
