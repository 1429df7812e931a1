/*
 * Reads and writes in a long conversation while the coach's messages are added directly in the
 * backend. The first test watches the scroll position as messages arrive one by one, and then in
 * bulk after an interruption. The second narrows the conversation to one booking and checks that
 * the filter, the draft and the message's thread hold together. Each position is measured before
 * and after the app has fetched the news.
 */
import { people } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import {
  openConversation,
  screenOf,
  storedConversation,
  writeAsOther,
} from '../support/conversations';
import { sendTap } from '../support/pushBrowser';
import { expect, test } from '../support/test';

const { learner } = people;

test.use({ expectedErrors: [/WebSocket/] });

test('a long conversation scrolls back to its start, and a new message keeps the position', async ({
  page,
  backend,
  picture,
}) => {
  const { bubble, send } = screenOf(page);
  const path = await openConversation(page, backend, learner);
  await expect(bubble('Same meeting point')).toBeInViewport();
  await picture('newest');

  const list = page.getByTestId('messages');
  const scrollBackTo = (text: string) =>
    expect(async () => {
      // A positive step leads to older messages in this list. Repeating it gives the app time to
      // load earlier ones.
      await list.evaluate((element) => element.scrollBy(0, 300));
      await expect(bubble(text)).toBeInViewport({ ratio: 0.5, timeout: 100 });
    }).toPass({ intervals: [0] });
  const expectToStay = async (text: string, content: string) => {
    const loads = async () => (await backend.calls(path)).length;
    const [position, before] = [await bubble(text).boundingBox(), await loads()];
    await writeAsOther(backend, { from: 'coach', content });
    // Waits for the app to ask for the messages again. A position measured before that would prove
    // nothing.
    await expect.poll(loads).toBeGreaterThan(before);
    await picture(content);
    // A precision of -1 allows a difference of less than 5 pixels. If the bubble had no box
    // before, NaN makes the check fail instead of letting it pass.
    expect((await bubble(text).boundingBox())?.y).toBeCloseTo(position?.y ?? NaN, -1);
  };

  await scrollBackTo('Is that really me?');
  await expectToStay('Is that really me?', 'One more thing');
  await scrollBackTo('Hello Kenji!');
  await expectToStay('Hello Kenji!', 'And another');

  // Messages that nobody has seen count as unread, however many they are.
  const unread = page.getByRole('tab', { name: 'Messages' });
  await expect(unread).toContainText('5');
  const position = (await bubble('Hello Kenji!').boundingBox())?.y;
  const length = () => list.evaluate((element) => element.scrollHeight);
  const before = await length();
  // The next 35 messages are written while the live connection is cut, so the app has to catch up
  // with them after it is mended.
  await backend.post('live/cut');
  for (let count = 1; count <= 35; count += 1) {
    await writeAsOther(backend, { from: 'coach', content: `Number ${count}.` });
  }
  await backend.post('live/mend');
  // There are now 5 + 35 = 40 unread messages, and the label stops counting at 9.
  await expect(unread).toContainText('9+');
  // The list must really have grown before the position is compared, or the check would pass with
  // nothing added.
  await expect.poll(length).toBeGreaterThan(before + 1_000);
  expect((await bubble('Hello Kenji!').boundingBox())?.y).toBeCloseTo(position ?? NaN, -1);

  const { thread } = await storedConversation(backend);
  await sendTap(page, { id: 'newest', data: { kind: 'message', thread_id: thread.id } });
  await expect(bubble('Number 35.')).toBeInViewport();
  // Of the 40 unread messages 3 are left, so opening the newest marked 37 as read, two more than
  // the loop wrote.
  await expect(unread).toContainText('3');
  // The first message of the interruption must be there too, not just the newest ones.
  await scrollBackTo('Number 1.');
  await send('I have read it all again.');
  // Sending from far back in the history returns the list to its newest end.
  await expect(bubble('I have read it all again.')).toBeInViewport();
  await expect(bubble('Number 35.')).toBeInViewport();
});

test('a chosen booking shows its own messages, takes new ones, and leads to the order', async ({
  page,
  backend,
  picture,
}) => {
  const { bubble, button, composer, send } = screenOf(page);
  const orderId = sampleOrderId('reviewed');
  const number = (await backend.ordersOf(learner)).find(({ id }) => id === orderId)?.number ?? '';
  await openConversation(page, backend, learner);
  await button(number).click();
  await expect(bubble('A review is on its way')).toBeInViewport();
  await expect(bubble('Same meeting point')).toBeHidden();
  await send('Thanks again for that day');
  // The label names the booking, which shows that a message written under the filter belongs to
  // that order.
  await expect(bubble('Thanks again')).toHaveAccessibleName(
    `Sent by you. ${number}. Thanks again for that day`,
  );
  const { thread, messages } = await storedConversation(backend, { orderId });
  expect(messages.at(-1)).toMatchObject({ threadId: thread.id });
  await picture('booking');

  await composer.fill('Half a thought');
  await page.getByRole('button', { name: 'View booking' }).click();
  await expect(page).toHaveURL(new RegExp(orderId));
  // Arrives while the order page covers the conversation. Going back must show it without losing
  // the draft or the filter.
  await writeAsOther(backend, { orderId, from: 'coach', content: 'Behind the order' });
  await button('Back').click();
  await expect(bubble('Behind the order')).toBeInViewport();
  await expect(composer).toHaveValue('Half a thought');
  await button('All messages').click();
  await expect(bubble('Same meeting point')).toBeVisible();
});
