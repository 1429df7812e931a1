import { people } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const texts = enCatalog.coachLaunch;
const APPLICATION = 'tarnova://account/coach/onboarding';

test('a certificate goes up after the picker, and name and number are only kept encrypted', async ({
  phone,
}) => {
  const { asyncStorage, secureStore, imagePicker } = phone.native;
  const held = ({ stored }: { stored: Map<string, string> }) => [...stored.values()].join();
  await phone.open('tarnova://orders');
  await signIn(phone, people.rejectedCoach);
  await phone.open(APPLICATION);
  await phone.type(texts.realName, 'Marco Segreto');
  await phone.type(texts.documentNumber, 'ZX9000');
  await phone.until('the number to be kept', () => held(secureStore).includes('ZX9000'));

  await phone.restart(APPLICATION);
  await phone.tap(texts.identityContinue);
  await phone.tap(texts.addCertificate);
  await phone.until('the picker', imagePicker.isOpen);
  imagePicker.pick({ fileName: 'card.heic', mimeType: 'image/heic' });
  await phone.see('Certificate 2');

  await phone.until('the queue to be kept', () => held(asyncStorage).includes('card.jpg'));
  expect(held(secureStore)).toMatch(/Marco Segreto.*ZX9000/);
  expect(held(asyncStorage)).not.toMatch(/Segreto|ZX9000/);

  await phone.tap(texts.next);
  await phone.tap(texts.resubmit);
  await phone.see(texts.gateTitle.pending);
  expect(held(secureStore)).not.toContain('ZX9000');
  expect([...phone.device.files.keys()].join()).not.toMatch(/ImagePicker|ImageManipulator/);
});

test.describe('on a small phone', () => {
  test.use({ display: { width: 320, height: 640, statusBar: 24, navigationBar: 48 } });

  test('a toast stands above the application’s buttons', async ({ phone }) => {
    await phone.open('tarnova://orders');
    await signIn(phone, people.rejectedCoach);
    await phone.open(APPLICATION);
    await phone.tap(texts.identityContinue);
    await phone.tap(texts.deleteCertificate);
    await phone.see(texts.deleteCertificateTitle);
    await phone.tap(texts.deleteCertificate);
    await phone.seeNo(`${texts.certificate} 1`);

    // A toast goes by itself, on a busy machine before it was looked at.
    await expect(async () => {
      await phone.tap(texts.next);
      const button = await phone.control(texts.next);
      const toast = await phone.find(
        'the toast',
        ({ props }) => props.accessibilityLabel === texts.completeQualificationStep,
      );
      const gap = () => Math.round(button.box.y - toast.box.y - toast.box.height);
      await expect.poll(gap, { timeout: 2000 }).toBe(24);
    }).toPass();
  });

  test('the studio’s header gives way to the keyboard', async ({ phone }) => {
    await phone.open('tarnova://orders');
    await signIn(phone, people.approvedCoach);
    await phone.open('tarnova://account/coach/profile');
    const field = await phone.type(texts.publicName, 'Yuna');
    await phone.seeNo(texts.profilePageTitle);
    await phone.until('the field to show', () => phone.isInSight(field));
    await phone.back();
    await phone.see(texts.unsaved);
  });
});
