/*
 * Simplified Chinese texts for offering phone notifications to students and coaches.
 */
import type { MessageCatalog } from '../messageCatalog';

/**
 * Both roles share the texts from `enable` onwards.
 */
export const notificationOptIn: MessageCatalog['notificationOptIn'] = {
  studentTitle: '别错过教练的回复',
  studentBody: '及时收到教练确认、改期、上课提醒和新消息。',
  coachTitle: '第一时间掌握新预约',
  coachBody: '新订单、改期、课程、争议和学员消息，一有动态就通知你。',
  enable: '开启通知',
  openSettings: '打开设置',
  notNow: '暂不开启',
  enabledToast: '手机通知已开启',
  failedToast: '未能开启通知，请重试。',
  changeInSettings: '请在浏览器或手机的设置中更改 Tarnova 的通知权限。',
};
