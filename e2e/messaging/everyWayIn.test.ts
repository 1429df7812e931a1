import { people } from '../../local-backend/data/people';
import {
  conversationOn,
  screenOf,
  SHORT,
  storedConversation,
  THREADS,
} from '../support/conversations';
import { setHidden } from '../support/leaving';
import { pathOf } from '../support/orderPage';
import { sendTap } from '../support/pushBrowser';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

const { coach, secondLearner: learner } = people;

test.use({ expectedErrors: [/net::ERR_/] });

test('two people who open their conversation from different pages both see each message once, in order', async ({
  page,
  backend,
  picture,
  secondPerson,
}) => {
  test.slow();
  const [booking, other] = [
    await backend.placeOrder({ learnerId: learner.id, upTo: 'accepted' }),
    await backend.placeOrder({ learnerId: learner.id, upTo: 'accepted', times: [[11, 'morning']] }),
  ];
  const messagesTab = page.getByRole('tab', { name: 'Messages' });
  const coachPage = await secondPerson(coach, { path: '/app/messages' });
  const [asking, answering] = [screenOf(page), screenOf(coachPage)];
  const sent: string[] = [];
  const expectBothToSeeAll = async () => {
    for (const shown of [page, coachPage]) {
      await expect.poll(() => conversationOn(shown)).toEqual(sent);
    }
  };

  // The learner writes from the coach's page, and the coach opens the message from the inbox.
  await openSignedIn(page, learner, `/coaches/${coach.id}`);
  await asking.button('Contact coach').click();
  await asking.send('(1) May I ask something?');
  sent.push('(1) May I ask something?');
  await expect(answering.row(learner.name)).toHaveAccessibleName(/\(1\).* Unread/);
  await answering.row(learner.name).click();
  await expectBothToSeeAll();

  // The learner writes from a booking. Its thread is created only now, and the response is lost.
  await page.goto(pathOf(booking));
  await asking.button('Contact coach').click();
  await expect(asking.bubble('(1)')).toBeVisible();
  const { thread } = await storedConversation(backend, { ...SHORT, orderId: booking.id });
  await backend.plan({ path: `${THREADS}/${thread.id}/messages/text`, lose: 'response' });
  await asking.send('(2) Where do we meet?');
  sent.push('(2) Where do we meet?');
  await expectBothToSeeAll();
  await expect(asking.composer).toBeEmpty();
  await picture('from a booking');

  // The coach replies in another thread than the one that the learner has selected, which ends the filter.
  await page.getByRole('button', { name: booking.number }).first().click();
  await expect(asking.bubble('(1)')).toBeHidden();
  await answering.send('(3) At the gondola.');
  sent.push('(3) At the gondola.');
  await expectBothToSeeAll();
  await picture('the filter has ended');

  // A tap on a notification also ends the filter, and keeps the learner's draft.
  const { thread: general } = await storedConversation(backend, SHORT);
  await page.getByRole('button', { name: booking.number }).first().click();
  await expect(asking.bubble('(1)')).toBeHidden();
  await asking.composer.fill('Half a thought');
  await sendTap(page, { id: 'three', data: { kind: 'message', thread_id: general.id } });
  await expectBothToSeeAll();
  await expect(asking.composer).toHaveValue('Half a thought');

  // The learner writes while the coach uses another app, and the coach replies from an order page.
  await setHidden(coachPage, true);
  await asking.send('(4) And when?');
  sent.push('(4) And when?');
  await expect(asking.bubble('(4)')).toHaveAccessibleName(
    /^Sent by you\. (.*\. )?\(4\) And when\?$/,
  );
  await setHidden(coachPage, false);
  await expectBothToSeeAll();
  await asking.button('Back').click();
  await coachPage.goto(pathOf(other));
  await answering.button('Contact student').click();
  await answering.send('(5) At nine. Bring gloves.');
  sent.push('(5) At nine. Bring gloves.');

  // The message stays unread until a tap on its notification opens it.
  await page.goto('/');
  await expect(messagesTab).toContainText('1');
  const second = await storedConversation(backend, { ...SHORT, orderId: other.id });
  const data = { scenario: 'message.new', kind: 'message', thread_id: second.thread.id };
  await sendTap(page, { id: 'five', data });
  await expectBothToSeeAll();
  await expect(messagesTab).not.toContainText('1');
  expect(second.messages.slice(-5).map(({ content }) => content)).toEqual(sent);
});
