/*
 * Holds the scripted chats of the sample data as plain constants, with no logic of its own. An
 * exchange is a burst of messages, dated by the age of its last one, and several exchanges between
 * the same two people make up one long conversation. People and orders are referred to by the ids
 * and names that the other sample data uses, so a chat matches existing accounts and bookings.
 * Times are relative, which keeps the chats recent whenever the data is loaded.
 */
import type { InThreeLanguages } from '../core/languages';
import type { Subject } from '../drawings/scene';
import { SUPPORT_TEAM } from './messageThreads';
import { people } from './people';
import type { SampleOrderName } from './sampleOrderIds';

/** A text begins with its sender: "S: " for the student, "C: " for the other side. */
export type SampleLine =
  | string
  | { line: string; photos?: Subject[]; isRecalled?: true; isUnderReview?: true }
  | { system: InThreeLanguages };

/** Messages that were sent within minutes of each other. */
export interface SampleExchange {
  /** When the last message was sent. */
  daysAgo: number;
  /**
   * Left out when the student is the sample learner, as throughout LONG.
   */
  studentId?: string;
  /**
   * Left out when the other side is the sample coach. It need not be a coach's id: the chat about
   * refunds uses the id of SUPPORT_TEAM.
   */
  coachId?: string;
  /**
   * The booking that the messages are about. It has to be an order between the same two people,
   * which is why the chat with coachAbroad uses inEuros and the chat with the sample coach uses
   * other names.
   */
  order?: SampleOrderName;
  /**
   * Oldest first. The sender prefix is also required in the `line` of an object, while a system
   * message has no sender.
   */
  lines: SampleLine[];
  /** How many of the last messages are unread. */
  unread?: number;
  /**
   * Either true or left out, so open conversations do not mention it.
   */
  isClosed?: true;
}

/**
 * The texts are in English, simplified and traditional Chinese, in this order. The same object
 * opens three exchanges, each the first one about its order, so changing it in place would change
 * all of them. Later exchanges about the same order do not repeat it.
 */
const CONFIRMED: SampleLine = {
  system: ['The coach confirmed the booking.', '教练已确认订单。', '教練已確認訂單。'],
};

/**
 * A conversation between the sample learner and the sample coach, about two bookings and longer
 * than two pages.
 */
const LONG: SampleExchange[] = [
  {
    daysAgo: 20,
    lines: [
      'S: Hello Kenji! I would like to learn powder this season.',
      'C: Hi Mia, good to hear from you. How do you feel on red runs by now?',
      'S: Fine when they are groomed. In the afternoon bumps I get stiff.',
      'C: That is very common. Do you lean back when it gets steep?',
      'S: My thighs say yes.',
      'C: Then we start there. Balance first, deep snow second.',
      'S: Do I need wider skis?',
      'C: Around 100 mm under the foot helps a lot. You can rent them in the village.',
      'S: And my own boots?',
      'C: Always your own boots.',
      'S: Is a morning enough for a start?',
      'C: Plenty. Powder is tiring, and the best snow is gone by noon.',
      'S: What if it does not snow?',
      'C: This is Niseko. But I know a few shaded slopes that keep for days.',
      'S: Wonderful. I will look at your calendar tonight.',
      'C: Weekdays are quieter, if you can choose.',
    ],
  },
  {
    daysAgo: 17,
    order: 'reviewed',
    lines: [
      CONFIRMED,
      'C: Thank you for booking! We meet at the gondola, next to the ticket office.',
      'S: How will I recognise you?',
      'C: I will carry a small flag on my pack.',
      'S: Should I buy the lift pass before?',
      'C: Yes please, the queue is long after eight.',
      'S: The one for the whole mountain?',
      'C: The whole mountain. We go where the wind has been kind.',
      'S: Anything else to bring?',
      'C: Low-light goggles and a second pair of gloves.',
    ],
  },
  {
    daysAgo: 8.2,
    order: 'reviewed',
    lines: [
      'S: What a morning! My legs are jelly.',
      'C: You earned that. The last run was your best.',
      { line: 'C: Two pictures from the trees.', photos: ['powder_freeride', 'carving'] },
      'S: Is that really me?',
      'C: Really you. Look at the hands, nicely in front.',
      { line: 'S: Can you send the one where I fell?', isRecalled: true },
      'S: What should I practise on my own?',
      'C: Short turns in a steady rhythm. Count out loud.',
      'S: People will stare.',
      'C: They will stare at your turns.',
      { line: 'C: And the map of our route.', photos: ['village'], isUnderReview: true },
      'S: Thank you! A review is on its way.',
    ],
  },
  {
    daysAgo: 7,
    order: 'confirmed',
    lines: [
      CONFIRMED,
      'C: A whole day this time, I like it.',
      'S: I want to try the steeper side.',
      'C: We will, if the gates are open.',
      'S: Do I need a beacon?',
      'C: I bring one for you, with shovel and probe.',
      'S: I have never used one.',
      'C: We practise for twenty minutes before we go out.',
      'S: Where do we have lunch?',
      'C: There is a hut with a very good curry.',
      'S: Is there something without meat?',
      'C: A mushroom soup that I like even better.',
    ],
  },
  {
    daysAgo: 2,
    lines: [
      'S: A friend asks whether you also teach children.',
      'C: From six years on, gladly.',
      'S: Her son is eight and fearless.',
      'C: Then my job is the brakes.',
      'S: Can they share a lesson?',
      'C: If their level is close. Otherwise one of them gets bored.',
      'S: I will tell her.',
      { line: 'S: The view from my window today.', photos: ['village'] },
      'C: Beautiful. Forty centimetres more are coming.',
      'S: I can hardly wait.',
    ],
  },
  {
    daysAgo: 0.02,
    order: 'confirmed',
    unread: 2,
    lines: [
      'C: The forecast for our day looks cold and clear.',
      'S: Perfect, I have rented the wide skis again.',
      'S: Same meeting point as last time?',
    ],
  },
];

/**
 * The sample learner and the sample coach are not needed here, because leaving out an id already
 * stands for them.
 */
const { secondLearner, secondCoach, coachAbroad } = people;

/**
 * The list is grouped by conversation and not sorted by time: after LONG, which ends 0.02 days or
 * about 29 minutes ago, come chats from 0.1, 0.6, 3, 4 and 0.3 days ago. Where `unread` is set,
 * that many lines at the end come from a single sender, so they are unread for the other side. In
 * LONG the last two lines are from the student and wait for the coach; in the chat with
 * secondCoach that follows, the last two are from the coach and wait for the student. Keep this
 * when adding lines at the end.
 */
export const SAMPLE_EXCHANGES: SampleExchange[] = [
  ...LONG,
  {
    daysAgo: 0.1,
    coachId: secondCoach.id,
    unread: 2,
    lines: [
      'S: 周教练你好，我在学中文，可以用中文上课吗？',
      'C: 当然可以，听不懂的地方我再用英文解释。',
      'C: 你想学单板还是双板？',
    ],
  },
  {
    daysAgo: 0.6,
    coachId: coachAbroad.id,
    order: 'inEuros',
    unread: 1,
    lines: [
      CONFIRMED,
      'S: Bonjour Claire! How is the snow in Chamonix?',
      { line: 'C: See for yourself.', photos: ['backcountry_guiding'] },
    ],
  },
  {
    daysAgo: 3,
    coachId: SUPPORT_TEAM.id,
    lines: [
      'S: How long does a refund take?',
      'C: Usually five to ten working days, to the card that you paid with.',
      'S: Thank you!',
    ],
  },
  {
    daysAgo: 4,
    studentId: secondLearner.id,
    lines: [
      'S: 教練你好，請問完全沒滑過雪也可以上課嗎？',
      'C: 可以的，我們會從穿雪鞋、站穩開始。',
      'S: 太好了，我確認行程後再跟你預約。',
      'C: 沒問題，期待見到你！',
    ],
  },
  {
    daysAgo: 0.3,
    studentId: secondLearner.id,
    coachId: secondCoach.id,
    unread: 1,
    lines: ['S: 周教練你好，請問過年期間還有空檔嗎？'],
  },
];

/**
 * Questions of the sample learner to the other coaches, used in turn. The first conversation is
 * closed.
 */
export const SAMPLE_QUESTIONS: SampleLine[][] = [
  ['S: Do you teach in April, too?', 'C: Not this year, I am sorry. Enjoy your season!'],
  [
    'S: Can two adults share a lesson?',
    'C: Of course, up to four if your level is close.',
    'S: Good to know, thanks.',
  ],
  [
    'S: Do you film during the lesson?',
    'C: Yes, and we watch it on the lift.',
    'S: That sounds useful.',
  ],
  ['S: Is your resort good for a first day off the piste?'],
  ['S: Where do you usually meet?', 'C: At the foot of the main lift.', 'S: Thank you!'],
  ['S: Can you help with renting gear?', 'C: I know a good shop and can come along.'],
];
