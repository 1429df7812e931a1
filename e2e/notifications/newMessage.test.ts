import { people } from '../../local-backend/data/people';
import { goBack } from '../support/buttons';
import { screenOf, storedConversation } from '../support/conversations';
import { pushBrowser } from '../support/pushBrowser';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';
import { bell, SETTINGS, turnPushOn } from './controls';

test("a coach's message raises the count and sends a push, which opens the conversation above the inbox", async ({
  page,
  backend,
  picture,
  secondPerson,
}) => {
  await backend.reset('empty');
  const messagesTab = page.getByRole('tab', { name: 'Messages' });
  const browser = await pushBrowser(page);
  await openSignedIn(page, people.learner, SETTINGS);
  await turnPushOn(page);
  await goBack(page);

  const { id } = (await storedConversation(backend)).thread;
  const coach = await secondPerson(people.coach, { path: `/app/messages/${id}` });
  await screenOf(coach).send('See you at the gondola');
  await expect(messagesTab).toContainText('1');
  await expect(bell(page, { withDot: false })).toBeVisible();
  await picture('unread count');

  await browser.click(people.coach.name);
  await expect(screenOf(page).bubble('See you at the gondola')).toBeVisible();
  await expect(messagesTab).not.toContainText('1');
  await page.getByRole('button', { name: /^Back/ }).click();
  await expect(page).toHaveURL('/app/messages');
});
