/*
 * Checks what a coach's application and profile leave on the phone, and how they behave when the
 * app restarts, its window closes or the keyboard opens. Besides the screen, the tests read the
 * fakes' key-value stores and the device's files directly. Writes happen some time after the
 * input, so a test polls until a value is stored before it goes on to a step that depends on it.
 */
import { people } from '../../local-backend/data/people';
import { en as d } from '../../src/account/deletion/copy/en';
import { enCatalog } from '../../src/i18n/catalogs/en';
import type { TestBackend } from '../support/TestBackend';
import type { Phone } from './support/Phone';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const texts = enCatalog.coachLaunch;
const APPLICATION = 'tarnova://account/coach/onboarding';
const STUDIO = 'tarnova://account/coach/profile';

test('a certificate is uploaded after the picker, and name and number are stored only encrypted', async ({
  phone,
}) => {
  const { asyncStorage, secureStore, imagePicker } = phone.native;
  // Joins only the values of a store, so a match cannot come from a key.
  const storedIn = ({ stored }: { stored: Map<string, string> }) => [...stored.values()].join();
  await phone.open('tarnova://orders');
  await signIn(phone, people.rejectedCoach);
  await phone.open(APPLICATION);
  await phone.type(texts.realName, 'Marco Segreto');
  await phone.type(texts.documentNumber, 'ZX9000');
  // Without this wait, the restart could come before the number is written, and the draft would be
  // incomplete afterwards.
  await phone.until('the number to be stored', () => storedIn(secureStore).includes('ZX9000'));

  await phone.restart(APPLICATION);
  await phone.tap(texts.identityContinue);
  await phone.tap(texts.addCertificate);
  await phone.until('the picker', imagePicker.isOpen);
  imagePicker.pick({ fileName: 'card.heic', mimeType: 'image/heic' });
  await phone.see('Certificate 2');

  // The picked file was card.heic, so finding card.jpg shows that the queue holds the photo under
  // its JPEG name.
  await phone.until('the queue to be stored', () => storedIn(asyncStorage).includes('card.jpg'));
  expect(storedIn(secureStore)).toMatch(/Marco Segreto.*ZX9000/);
  expect(storedIn(asyncStorage)).not.toMatch(/Segreto|ZX9000/);

  await phone.tap(texts.next);
  await phone.tap(texts.resubmit);
  await phone.see(texts.gateTitle.pending);
  // Submitting must remove the number from the encrypted store as well, and the next check expects
  // no working copies from picking or converting the photo.
  expect(storedIn(secureStore)).not.toContain('ZX9000');
  expect([...phone.device.files.keys()].join()).not.toMatch(/ImagePicker|ImageManipulator/);
});

/**
 * Expects a signed-in account. It returns after the confirmation without waiting for the deletion
 * to finish, so the caller has to wait for the result.
 */
async function deleteAccount(phone: Phone, backend: TestBackend, { email }: { email: string }) {
  await phone.open('tarnova://account/settings');
  await phone.tap(/^Delete account/);
  await phone.tap(d.continue);
  await phone.field(d.code);
  // The last entry of the outbox supplies the code, so an earlier message to the same address is
  // not used.
  await phone.type(d.code, (await backend.outbox(email)).at(-1)?.code ?? '');
  await phone.tap(d.delete);
  await phone.tap(d.confirm);
}

for (const leaving of ['a sign-out', 'a deletion']) {
  test(`after ${leaving} no photo of a certificate is left`, async ({ phone, backend }) => {
    const { asyncStorage, secureStore, imagePicker } = phone.native;
    // Spreads each map into pairs of key and value, so the search for the coach's id below covers
    // keys too.
    const stored = () => [...asyncStorage.stored, ...secureStore.stored].join();
    const { rejectedCoach: coach } = people;
    await phone.open(APPLICATION);
    await signIn(phone, coach);
    await phone.type(texts.realName, 'Marco Segreto');
    await phone.tap(texts.identityContinue);
    await phone.tap(texts.addCertificate);
    await phone.until('the picker', imagePicker.isOpen);
    imagePicker.pick({ fileName: 'card.jpg' });
    await phone.see('Certificate 2');
    // The name and the file can be in different entries, whose order is not fixed, so the pattern
    // accepts both orders.
    await phone.until('the draft to be stored', () =>
      /Segreto.*card.jpg|card.jpg.*Segreto/.test(stored()),
    );

    if (leaving === 'a deletion') {
      await deleteAccount(phone, backend, coach);
    } else {
      await phone.open('tarnova://account');
      await phone.tap(enCatalog.common.logout);
    }
    await phone.see('Where would you like');
    await phone.until(
      'the photo to be deleted',
      () => !/Image/.test([...phone.device.files.keys()].join()),
    );
    // A sign-out removes the photo but keeps the typed draft for the next sign-in. A deletion must
    // also remove the name and each entry that mentions the coach's id.
    if (leaving === 'a sign-out') expect(stored()).toContain('Segreto');
    else
      await phone.until(
        'all records to be deleted',
        () => !/Segreto/.test(stored()) && !stored().includes(coach.id),
      );
  });
}

test('an unsaved profile outlasts its window, but not its own discarding during an upload', async ({
  phone,
}) => {
  const { device, native } = phone;
  const { network } = device;
  await phone.open(STUDIO);
  await signIn(phone, people.approvedCoach);
  await phone.type(texts.publicName, 'Yuna of Hakuba');
  await phone.tap(texts.profileTabMedia);
  await phone.tap('Choose photos (up to 2)');
  await phone.until('the picker', native.imagePicker.isOpen);
  let continueUpload = () => {};
  // A promise runs its function at once, so continueUpload already holds the resolver when the
  // upload starts.
  const discarding = new Promise<void>((resolve) => (continueUpload = resolve));
  const send = network.send.bind(network);
  // Holds back only PUT requests, so the upload stays at 0/1 while the app's other requests go
  // through. The bound original does the sending.
  network.send = async (request) => {
    if (request.method === 'PUT') await discarding;
    return send(request);
  };
  native.imagePicker.pick({ fileName: 'slope.jpg' });
  await phone.see('Uploading 0/1');

  // The device keeps its process when a window closes, so the new window must show both the
  // unsaved name and the upload in progress.
  await phone.closeWindow();
  await phone.open(STUDIO);
  // The value of an input is in its text property and not in child views, so the test looks at the
  // properties.
  await phone.find('the name', ({ props }) => props.text === 'Yuna of Hakuba');
  await phone.tap(texts.profileTabMedia);
  await phone.see('Uploading 0/1');
  await phone.back();
  await phone.tap(texts.discardChanges);
  // The upload may finish only now, after the discarding. Its completion must not bring the
  // discarded name back into storage, which the last line checks.
  continueUpload();
  await phone.open(STUDIO);
  await phone.tap(texts.profileTabMedia);
  await phone.see('4/5');
  await phone.seeNo('Uploading');
  expect([...native.asyncStorage.stored.values()].join()).not.toContain('Yuna of Hakuba');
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

    // On a busy machine, a toast can disappear before it was measured.
    await expect(async () => {
      // Each attempt taps again, which brings up a new toast if the previous one has gone.
      await phone.tap(texts.next);
      const button = await phone.control(texts.next);
      const toast = await phone.find(
        'the toast',
        ({ props }) => props.accessibilityLabel === texts.completeQualificationStep,
      );
      // The distance from the toast's lower edge to the button's upper edge: with a toast at 400
      // that is 56 high and a button at 480, it is 24. It is a function because box is computed
      // anew at each poll.
      const gap = () => Math.round(button.box.y - toast.box.y - toast.box.height);
      await expect.poll(gap, { timeout: 2000 }).toBe(24);
    }).toPass();
  });

  test('the studio’s header disappears while the keyboard is open', async ({ phone }) => {
    await phone.open('tarnova://orders');
    await signIn(phone, people.approvedCoach);
    await phone.open(STUDIO);
    const field = await phone.type(texts.publicName, 'Yuna');
    await phone.seeNo(texts.profilePageTitle);
    await phone.until('the field to show', () => phone.isInSight(field));
    await phone.back();
    await phone.see(texts.unsaved);
  });
});
