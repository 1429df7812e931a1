import { people } from '../../local-backend/data/people';
import { SHORT, storedConversation, timesStored } from '../support/conversations';
import type { TestBackend } from '../support/TestBackend';
import { PLACE } from './fakes/imagePicker';
import type { Phone } from './support/Phone';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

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

test('a caption and a photo are restored when Android destroys the window behind the picker', async ({
  phone,
  backend,
}) => {
  const link = await openConversation(phone, backend);
  await phone.type('Write a message', 'Still here');
  await openPicker(phone);
  await phone.closeWindow();
  phone.native.imagePicker.pick({ fileName: 'slope.jpg' });

  await phone.open(link);
  await phone.control('Remove photo');
  await phone.find('the caption', ({ props }) => props.text === 'Still here');
});
