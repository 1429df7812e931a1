/*
 * Offers coaches a fixed set of reply templates. The route checks the role of the account, then
 * picks the title and the body of each template in the preferred language of the user.
 */
import type { AddRoutes } from '../../backendContext';
import { inLanguage, type InThreeLanguages } from '../../core/languages';
import { refusal } from '../../core/Refusal';
import { findUser } from '../../data/users';
import { requireAccount } from '../../hosted/call';
import { respond } from '../responses';
import { ROOT } from './threadRequests';

/**
 * Each key becomes the id of an item. The texts stand in the order English, simplified Chinese,
 * traditional Chinese, and a new template must keep it. Names in braces such as {student_name} are
 * returned as they are, since nothing here fills them in, so all three texts of a template should
 * use the same ones.
 */
const TEMPLATES: Record<string, { title: InThreeLanguages; body: InThreeLanguages }> = {
  welcome: {
    title: ['Welcome', '欢迎', '歡迎'],
    body: [
      'Hi {student_name}, thanks for your message! Which days do you have in mind?',
      '{student_name}你好，感谢咨询！你打算哪几天上课？',
      '{student_name}你好，謝謝你的詢問！你預計哪幾天上課呢？',
    ],
  },
  meeting: {
    title: ['Meeting point', '集合地点', '集合地點'],
    body: [
      'For booking {order_no} we meet at the main gondola of {resort_name} on {lesson_date} at {lesson_time}.',
      '订单 {order_no}：{lesson_date} {lesson_time} 在 {resort_name} 主缆车站集合。',
      '訂單 {order_no}：{lesson_date} {lesson_time} 在 {resort_name} 主纜車站集合。',
    ],
  },
  gear: {
    title: ['What to bring', '装备提醒', '裝備提醒'],
    body: [
      'Please bring a helmet, goggles, gloves and your lift pass.',
      '请带好头盔、雪镜、手套和雪票。',
      '請記得帶安全帽、雪鏡、手套和纜車票。',
    ],
  },
};

/** Prepared replies for coaches, in the coach's language. */
export const quickReplies: AddRoutes = ({ web, state }) => {
  web.get(`${ROOT}/quick-replies`, (call) => {
    const accountId = requireAccount(call).id;
    const user = findUser(state, accountId);
    // An account without a user record is refused in the same way as a learner.
    if (user?.role !== 'coach') throw refusal(403, 'NOT_ALLOWED');
    const items = Object.entries(TEMPLATES).map(([id, { title, body }]) => ({
      id,
      title: inLanguage(user.preferred_language, title),
      body: inLanguage(user.preferred_language, body),
    }));
    return respond({ items });
  });
};
