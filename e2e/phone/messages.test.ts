import { people } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { SHORT, storedConversation, timesStored, writeAsOther } from '../support/conversations';
import type { TestBackend } from '../support/TestBackend';
import { PLACE } from './fakes/imagePicker';
import type { Phone } from './support/Phone';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const HOUR_MS = 3_600_000;
const { common } = enCatalog;

async function openConversation(phone: Phone, backend: TestBackend): Promise<string> {
  const link = `tarnova://messages/${(await storedConversation(backend, SHORT)).thread.id}`;
  await phone.open(link);
  await signIn(phone, people.secondLearner);
  return link;
}

async function openPicker(phone: Phone): Promise<void> {
  await phone.tap('Add photos');
  await phone.until('the picker', phone.native.imagePicker.isOpen);
}

/** A late response would tell the app that it is still online. */
async function disconnect(phone: Phone): Promise<void> {
  await phone.until('all responses', () => phone.device.network.waiting === 0);
  // The app takes a moment to read them.
  await phone.skipTime(0);
  phone.native.netInfo.setConnected(false);
  await phone.see('You are offline');
}

const photosOn = ({ device }: Phone) =>
  [...device.files].flatMap(([uri, { bytes }]) => (/Image/.test(uri) ? String(bytes) : []));

test('the composer stays above the keyboard, and a photo picked in the background is sent', async ({
  phone,
  backend,
}) => {
  await openConversation(phone, backend);
  const composer = await phone.type('Write a message', 'Our slope');
  await phone.until(
    'the composer to rise',
    () => phone.views().includes(composer) && phone.isInSight(composer),
  );
  expect(phone.native.keyboard.isUp()).toBe(true);
  expect(phone.isInSight(await phone.control('Send'))).toBe(true);

  await openPicker(phone);
  expect(phone.device.isInFront).toBe(false);
  phone.native.imagePicker.pick({ fileName: 'slope.webp', mimeType: 'image/webp' });
  await phone.control('Remove photo');
  expect(photosOn(phone)).toEqual([expect.not.stringContaining(PLACE)]);
  await phone.tap('Send');
  await phone.find('the message', ({ name }) => name === 'Sent by you. Our slope');
  const { messages } = await storedConversation(backend, SHORT);
  expect(messages.at(-1)?.attachments).toMatchObject([
    { fileName: 'slope.jpg', mimeType: 'image/jpeg' },
  ]);
  expect(photosOn(phone)).toEqual([]);
  expect(await timesStored(backend, SHORT, 'Our slope')).toBe(1);
});

test('when Android destroys the window behind the picker, the app tells how to add the photo', async ({
  phone,
  backend,
}) => {
  const link = await openConversation(phone, backend);
  await phone.type('Write a message', 'Still here');
  await openPicker(phone);
  await phone.closeWindow();
  phone.native.imagePicker.pick({ fileName: 'slope.jpg' });

  await phone.open(link);
  await phone.find('the caption', ({ props }) => props.text === 'Still here');
  await phone.tap('Add photos');
  await phone.see(common.choosePhotoAgain);
  await phone.tap('Add photos');
  await phone.see(common.reopenAppForPhotos);
  await phone.restart(link);
  await openPicker(phone);
  phone.native.imagePicker.pick({ fileName: 'slope.jpg' });
  await phone.control('Remove photo');
});

test('a text that was written without a connection arrives once, by itself, even if the app was closed', async ({
  phone,
  backend,
}) => {
  const link = await openConversation(phone, backend);
  await phone.field('Write a message');
  await disconnect(phone);
  await phone.type('Write a message', 'I am late, wait for me');
  await phone.tap('Send');
  await phone.find('the queue', ({ name }) => /wait for me\. Queued offline$/.test(name));
  await phone.open('tarnova://orders');
  phone.native.netInfo.setConnected(true);
  await expect.poll(() => timesStored(backend, SHORT, 'I am late, wait for me')).toBe(1);

  await phone.open(link);
  await phone.find('the text', ({ name }) => name === 'Sent by you. I am late, wait for me');
  await disconnect(phone);
  await phone.type('Write a message', 'Now in the gondola');
  await phone.tap('Send');
  await phone.find('the queue', ({ name }) => /gondola\. Queued offline$/.test(name));
  phone.native.netInfo.setConnected(true);
  await phone.restart(link);
  await phone.find('the text', ({ name }) => name === 'Sent by you. Now in the gondola');
  expect(await timesStored(backend, SHORT, 'Now in the gondola')).toBe(1);
});

test('two texts written on a lift, one typed over the other, reach the coach in order', async ({
  phone,
  newPhone,
  backend,
}) => {
  const link = await openConversation(phone, backend);
  const coach = newPhone();
  await coach.open(link);
  await signIn(coach, people.coach);
  await coach.field('Write a message');
  await phone.field('Write a message');
  await disconnect(phone);
  const texts = ['I am late, wait for me', 'I need a helmet, too', 'I am at the top now'];
  for (const text of texts.slice(0, 2)) {
    await phone.type('Write a message', 'I ');
    await phone.type('Write a message', text);
    await phone.tap('Send');
    await phone.find('the queue', ({ name }) => name.endsWith(`${text}. Queued offline`));
  }

  // The phone has not noticed yet that the connection is back.
  phone.device.network.isConnected = true;
  await phone.type('Write a message', texts[2] ?? '');
  await phone.tap('Send');
  const received = () =>
    coach.views().flatMap(({ name }) => texts.filter((text) => name.endsWith(`. ${text}`)));
  await coach.until('all texts', () => received().length === texts.length);
  // The list renders the newest message first.
  expect(received().reverse()).toEqual(texts);
  await phone.until('the queue to be empty', () => !/offline/.test(phone.texts().join()));
});

test('queued texts arrive in order, although the connection breaks off again at once', async ({
  phone,
  backend,
}) => {
  await openConversation(phone, backend);
  await phone.field('Write a message');
  await disconnect(phone);
  for (const text of ['I am late', 'Wait for me']) {
    await phone.type('Write a message', text);
    await phone.tap('Send');
    await phone.find('the queue', ({ name }) => name.endsWith(`${text}. Queued offline`));
  }
  const { network } = phone.device;
  network.requests.length = 0;
  phone.native.netInfo.setConnected(true);
  network.isConnected = false;
  await phone.until('a lost text', () => network.requests.some((sent) => sent.endsWith('/text')));
  await phone.until('its failure', () => network.waiting === 0);
  network.isConnected = true;
  const newest = async () => (await storedConversation(backend, SHORT)).messages.slice(-2);
  await expect.poll(newest).toMatchObject([{ content: 'I am late' }, { content: 'Wait for me' }]);
});

test('a message that arrives in the open conversation is read out', async ({ phone, backend }) => {
  await openConversation(phone, backend);
  await phone.field('Write a message');
  await writeAsOther(backend, { ...SHORT, from: 'coach', content: 'I wait at the gondola' });
  const announcement = `${people.coach.name}. I wait at the gondola`;
  await phone.until('the announcement', () =>
    phone.native.accessibility.announced.includes(announcement),
  );
});

for (const display of [
  { width: 360, height: 640, statusBar: 24, navigationBar: 24 },
  { width: 360, height: 780, statusBar: 24, navigationBar: 24, fontScale: 2 },
]) {
  const { height, fontScale = 1 } = display;
  test.describe(() => {
    test.use({ display });

    test(`two lines can be read while answering on a phone ${height} high at text size ${fontScale}`, async ({
      phone,
      backend,
    }) => {
      await backend.placeOrder({ learnerId: people.secondLearner.id, upTo: 'accepted' });
      await openConversation(phone, backend);
      await phone.type(
        'Write a message',
        'Where exactly do we meet? I am still on the way up to the hotel.',
      );
      const list = await phone.find('the messages', ({ props }) => props.testID === 'messages');
      expect(list.box.height).toBeGreaterThan(2 * 24 * fontScale);
    });
  });
}

test('messages still arrive after the token of their channel has expired', async ({
  phone,
  backend,
}) => {
  const { network } = phone.device;
  await openConversation(phone, backend);
  await phone.field('Write a message');
  await phone.until('all responses', () => network.waiting === 0);
  network.requests.length = 0;
  await backend.moveSessionClock(HOUR_MS);
  await phone.skipTime(HOUR_MS);
  await phone.until('a new token', () => network.requests.includes('POST /auth/v1/token'));
  await writeAsOther(backend, { ...SHORT, from: 'coach', content: 'See you at the lift' });
  await phone.see('See you at the lift');
});
