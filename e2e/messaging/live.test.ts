import { people } from '../../local-backend/data/people';
import { openConversation, screenOf, SHORT, writeAsOther } from '../support/conversations';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

const { coach, secondLearner: learner } = people;

test('a coach sees a learner’s question at once, and replies while the learner is typing', async ({
  page,
  backend,
  picture,
  secondPerson,
}) => {
  const coachPage = await secondPerson(coach, { path: '/app/messages' });
  const [asking, answering] = [screenOf(page), screenOf(coachPage)];
  await expect(answering.row(learner.name)).not.toHaveAccessibleName(/Unread/);

  await openSignedIn(page, learner, `/coaches/${coach.id}`);
  await asking.button('Contact coach').click();
  await asking.send('Are you free on Friday?');
  await expect(answering.row(learner.name)).toHaveAccessibleName(/Friday\? Unread/);
  await picture('unread', coachPage);
  await answering.row(learner.name).click();
  await answering.button('Use quick reply Welcome').click();
  await expect(answering.composer).toHaveValue(new RegExp(`^Hi ${learner.name}, thanks`));
  await picture('quick reply', coachPage);

  // The learner keeps typing while the live message and the request after it arrive.
  const loads = async () =>
    (await backend.calls()).filter(({ query }) => query.startsWith('?limit=30')).length;
  let typed = '';
  const typeOn = async () => {
    await asking.composer.pressSequentially('and more ');
    typed += 'and more ';
  };
  await typeOn();
  const before = await loads();
  await answering.button('Send').click();
  do await typeOn();
  while ((await loads()) < before + 2 || !(await asking.bubble('Which days').isVisible()));
  await typeOn();
  await expect(asking.composer).toHaveValue(typed);
  await picture('answered');

  await answering.button('Back').click();
  await expect(answering.row(learner.name)).toHaveAccessibleName(/in mind\? Consultation$/);
  await asking.button('Back').click();
  await expect(asking.row(coach.name)).toHaveAccessibleName(/in mind\? Needs reply/);
  await asking.row(coach.name).click();
  await expect(asking.composer).toHaveValue(typed);
});

test.describe(() => {
  test.use({ expectedErrors: [/WebSocket/] });

  test('a lost live connection shows a banner, and the missed message arrives afterwards', async ({
    page,
    backend,
    picture,
  }) => {
    const { bubble } = screenOf(page);
    await openConversation(page, backend, learner, SHORT);
    await writeAsOther(backend, { ...SHORT, from: 'coach', content: 'Before the cut' });
    await expect(bubble('Before the cut')).toBeVisible();

    await backend.post('live/cut');
    await expect(page.getByText('Reconnecting…')).toBeVisible();
    await picture('reconnecting');
    await writeAsOther(backend, { ...SHORT, from: 'coach', content: 'Missed' });
    await backend.post('live/mend');
    await expect(bubble('Missed')).toBeVisible();
    await expect(page.getByText('Reconnecting…')).toBeHidden();
  });
});
