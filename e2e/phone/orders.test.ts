import { people } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const { action, detail, dispute, list, pay, status, toast } = enCatalog.orders;

test.use({ display: { width: 360, height: 640, statusBar: 24, navigationBar: 24 } });

test('a report’s field stays above the keyboard, and back closes its sheet unless it is sending', async ({
  phone,
  backend,
}) => {
  const id = sampleOrderId('awaitingCompletion');
  await phone.open('tarnova://orders');
  await signIn(phone, people.learner);
  await phone.tap(new RegExp(`· ${status.statusPendingCompletionConfirmation}$`));
  await phone.tap(action.feedbackProblem);
  const field = await phone.type(dispute.descriptionLabel, 'Nobody came to the lift.');
  expect(phone.native.keyboard.isUp()).toBe(true);
  await expect.poll(() => phone.isInSight(field)).toBe(true);

  await phone.back();
  await phone.back();
  await phone.seeNo(dispute.slaHint);

  await phone.tap(action.feedbackProblem);
  await backend.plan({ path: `/api/mobile/orders/${id}/dispute`, delayMs: 1_500 });
  await phone.tap(dispute.submit);
  await phone.back();
  expect(phone.texts()).toContain(dispute.slaHint);
  await phone.see(status.statusDisputed);
  await phone.see('Nobody came to the lift.');
});

test('a link to another order keeps the text of a report, and one to the list asks first', async ({
  phone,
}) => {
  const text = 'Nobody came to the lift.';
  await phone.open(`tarnova://orders/${sampleOrderId('awaitingCompletion')}`);
  await signIn(phone, people.learner);
  await phone.tap(action.feedbackProblem);
  await phone.type(dispute.descriptionLabel, text);

  await phone.open(`tarnova://orders/${sampleOrderId('confirmed')}`);
  await phone.see(status.statusCoachConfirmed);
  await phone.seeNo(dispute.slaHint);
  await phone.back();
  const field = await phone.field(dispute.descriptionLabel);
  expect(field.props.text).toBe(text);

  await phone.open('tarnova://orders');
  await phone.see(detail.unsentTitle);
  await phone.tap(detail.keepWriting);
  await phone.see(dispute.slaHint);
  await phone.open('tarnova://orders');
  await phone.tap(detail.discard);
  await phone.see(list.title);
});

for (const way of ['Pay by card', 'Pay with Alipay']) {
  test(`"${way}" opens the result from the order, although the order reloads meanwhile`, async ({
    phone,
    backend,
  }) => {
    const order = await backend.placeOrder({ upTo: 'placed' });
    await phone.open(`tarnova://orders/${order.id}`);
    await signIn(phone, people.learner);
    await phone.tap(/^Pay now/);
    await phone.tap(way);
    await phone.see('Paid, waiting for coach confirmation');
  });
}

test('when Android has made the window anew, the app tells how to pay by card', async ({
  phone,
  backend,
}) => {
  const order = await backend.placeOrder({ upTo: 'placed' });
  const link = `tarnova://orders/${order.id}`;
  phone.native.stripe.payer.push('leave', 'leave', 'leave');
  await phone.open(link);
  await signIn(phone, people.learner);
  await phone.tap(/^Pay now/);
  await phone.tap('Pay by card');
  await phone.until('the card sheet', () => phone.native.stripe.presented.length === 1);

  await phone.closeWindow();
  await phone.open(link);
  await phone.tap(/^Pay now/);
  for (const failure of [pay.cardFailed, enCatalog.booking.reopenAppToPay]) {
    await phone.tap('Pay by card');
    const hasFailed = async () => {
      await phone.skipTime(5_000);
      return phone.texts().includes(failure);
    };
    await expect.poll(hasFailed).toBe(true);
  }
  await phone.restart(link);
  await phone.tap(/^Pay now/);
  await phone.tap('Pay by card');
  await phone.see('Paid, waiting for coach confirmation');
});

test('an action that Android sends twice is reported as done', async ({ phone, backend }) => {
  const id = sampleOrderId('awaitingCompletion');
  await phone.open(`tarnova://orders/${id}`);
  await signIn(phone, people.learner);
  await phone.tap(action.confirmCompletion);
  await backend.plan({ path: '/api/mobile/orders/*', method: 'POST', isRepeated: true });
  await phone.tap(action.confirmCompletion);
  await phone.see(toast.completed);
});
