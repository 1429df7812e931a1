import { people } from '../../local-backend/data/people';
import { FAILURE, openConversation, screenOf, SHORT, timesStored } from '../support/conversations';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

const { coach, learner: stranger, secondLearner: learner } = people;

test.use({ expectedErrors: [/net::ERR_|WebSocket/] });

test('a text that is written offline is queued, and arrives once when the connection returns', async ({
  page,
  context,
  backend,
  picture,
}) => {
  const { bubble, composer, send } = screenOf(page);
  let loads = 0;
  page.on('requestfinished', (request) => {
    if (request.url().includes('?limit=30')) loads += 1;
  });
  await openConversation(page, backend, learner, SHORT);
  // The page's first two requests must end first: a late response would tell the app that it is online.
  await expect.poll(() => loads).toBeGreaterThanOrEqual(2);
  await context.setOffline(true);
  await expect(page.getByRole('alert')).toContainText('You are offline');
  await send('From the lift');
  await expect(bubble('From the lift. Queued offline')).toBeVisible();
  await expect(composer).toHaveValue('From the lift');
  await picture('queued');

  await context.setOffline(false);
  await expect(bubble('From the lift')).toHaveAccessibleName('Sent by you. From the lift');
  await expect(composer).toBeEmpty();
  expect(await timesStored(backend, SHORT, 'From the lift')).toBe(1);
});

test('a text is shown once, as delivered, although the response to it was lost', async ({
  page,
  backend,
}) => {
  const { bubble, composer, send } = screenOf(page);
  await backend.post('live/cut');
  const path = await openConversation(page, backend, learner, SHORT);
  await backend.plan({ path: `${path}/messages/text`, lose: 'response' });
  await send('Did you get this?');
  await expect(composer).toHaveValue('Did you get this?');

  await backend.post('live/mend');
  await expect(bubble('Did you get this?')).toHaveAccessibleName('Sent by you. Did you get this?');
  await expect(composer).toBeEmpty();
  expect(await timesStored(backend, SHORT, 'Did you get this?')).toBe(1);
});

test('a text that fails after the user has left the page is restored for that user only', async ({
  page,
  backend,
}) => {
  const { bubble, button, composer, row, send } = screenOf(page);
  const path = await openConversation(page, backend, learner, SHORT);
  const link = page.url();
  await backend.plan({ path: `${path}/messages/text`, delayMs: 1_000, respond: FAILURE });
  await send('Left behind');
  await composer.fill('A private draft');
  await button('Back').click();
  await expect.poll(() => backend.calls(`${path}/messages/text`)).toHaveLength(1);
  await row(coach.name).click();
  await expect(bubble('Left behind. Not sent')).toBeVisible();
  await expect(composer).toHaveValue('A private draft');

  // The server returns an empty list, so that only data on the device could show a row.
  const threads = path.replace(/\/[^/]+$/, '');
  await backend.plan({ path: threads, times: 99, respond: { ...FAILURE, status: 400 } });
  await openSignedIn(page, stranger, link);
  await expect(page.getByText('Messages are unavailable')).toBeVisible();
  await expect(page).toHaveURL('/app/messages');
  await expect(row(coach.name)).toBeHidden();

  await openConversation(page, backend, stranger);
  await expect(bubble('Same meeting point')).toBeVisible();
  await expect(composer).toBeEmpty();
  await expect(bubble('Left behind')).toBeHidden();
});
