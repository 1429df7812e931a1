import { people } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { fill } from '../../src/i18n/fill';
import { dayInJapan } from '../support/coachCalendar';
import { storedConversation } from '../support/conversations';
import { newWithdrawals } from '../support/WalletPage';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const { coachLaunch, coachWallet, notificationOptIn, orders, search } = enCatalog;
const { approvedCoach, secondLearner } = people;

test('a short season on two phones, through picker, permission dialog and card sheet', async ({
  phone: coach,
  newPhone,
  backend,
}) => {
  test.slow();
  const learner = newPhone();
  const day = dayInJapan(4);

  await test.step('the coach publishes a price and times, and allows notifications', async () => {
    await coach.open('tarnova://coach/workspace');
    await signIn(coach, approvedCoach);
    await coach.tap(coachLaunch.readinessAction.pricing);
    await coach.type(coachLaunch.hourlyPrice, '9000');
    await coach.tap(coachLaunch.savePricing);
    await coach.see(coachLaunch.pricingSaved);
    await coach.tap(/back/i);
    await coach.tap(coachLaunch.readinessAction.availability);
    await coach.tap(fill(coachLaunch.consecutiveDaysQuick, { count: 7 }));
    await coach.tap(fill(coachLaunch.publishAvailabilityCount, { count: 7 }));
    await coach.see('21h');
    await coach.back();
    await coach.see(coachLaunch.bookableTitle);
    await coach.tap(notificationOptIn.enable);
    await coach.see(notificationOptIn.enabledToast);
    await coach.background();
  });

  await test.step('the learner finds the coach, and sends a question with a photo', async () => {
    await learner.open('tarnova://orders');
    await signIn(learner, secondLearner);
    await learner.open(`tarnova://search?q=Furano&dateStart=${day}&dateEnd=${day}`);
    await learner.tap(new RegExp(`${approvedCoach.name}.*Details$`));
    await learner.tap(search.detailContactCoach);
    await learner.type('Write a message', 'Will these skis do?');
    await learner.tap('Add photos');
    await learner.until('the picker', learner.native.imagePicker.isOpen);
    learner.native.imagePicker.pick({ fileName: 'skis.jpg' });
    await learner.control('Remove photo');
    await learner.tap('Send');
    const between = { studentId: secondLearner.id, coachId: approvedCoach.id };
    await expect
      .poll(async () => (await storedConversation(backend, between)).messages)
      .toMatchObject([{ attachments: [{ fileName: 'skis.jpg' }] }]);
  });

  await test.step('the learner books and pays by card', async () => {
    await learner.tap(/^Search/);
    await learner.tap(search.detailBookLesson);
    await learner.tap('Next');
    await learner.tap(/^09:00-12:00/);
    await learner.tap('Next');
    await learner.tap('Review booking');
    for (const agreement of [/Terms of Service$/, /Privacy Policy$/, /Liability Disclaimer$/]) {
      await learner.tap(agreement);
    }
    await learner.tap('Confirm and continue to payment');
    await learner.see('Checkout is expected to charge');
    await learner.tap('Confirm and pay');
    await learner.see('Paid, waiting for coach confirmation');
  });

  await test.step('a notification brings the coach to the order, who accepts it', async () => {
    const { notifications } = coach.native;
    const pushes = await backend.pushes();
    pushes
      .filter(({ data }) => data.scenario === 'order.payment_received_coach')
      .forEach(notifications.receive);
    notifications.tap(await coach.until('the notification', () => notifications.tray[0]));
    await coach.tap(orders.action.coachConfirmOrder);
    await coach.see(orders.coach.complianceVisa);
    const isBox = ({ props }: { props: Record<string, unknown> }) =>
      (props.role ?? props.accessibilityRole) === 'checkbox';
    for (const box of coach.views().filter(isBox)) await coach.tap(box);
    await coach.tap(orders.coach.approveConfirm);
    await coach.see(orders.desc.descCoachConfirmedCoach);
  });

  await test.step('the lesson is completed and reviewed', async () => {
    await backend.moveClock({ to: `${day}T13:00:00+09:00` });
    await learner.open('tarnova://orders');
    await learner.tap(/^To do/);
    await learner.tap(new RegExp(`· ${orders.status.statusPendingCompletionConfirmation}$`));
    await learner.see(orders.desc.descPendingCompletionStudent);
    await learner.tap('Confirm completion');
    await learner.tap('Confirm completion');
    await learner.see(orders.desc.descCompleted);
    await learner.tap('Leave a review');
    await learner.tap('5/5');
    await learner.tap('Submit review');
    await learner.see('Review submitted');
  });

  await test.step('the coach withdraws the payment, less the fee', async () => {
    await backend.post('payout-accounts', approvedCoach);
    await coach.open('tarnova://app/coach/wallet');
    await coach.tap(coachWallet.withdraw);
    await coach.tap(coachWallet.withdrawAll);
    await coach.tap(coachWallet.reviewWithdrawal);
    await coach.tap(coachWallet.submit);
    await coach.see(coachWallet.submitted);
    expect(await backend.ordersOf(secondLearner)).toMatchObject([
      { status: 'completed', charges: [{ amount: 27_000 }], refunds: [] },
    ]);
    expect(await newWithdrawals(backend, approvedCoach)).toMatchObject([
      { amountMinor: 27_000 - 4_050 },
    ]);
  });
});
