import { getPublicFacingAuthEmail } from '@/domain/accountEmail';

import { getAccountDeletionContact, normalizeAccountPhone } from './contacts';

test.each([
  ['', null],
  [undefined, null],
  ['p+819012345678@alpinix.auth', null],
  ['P+819012345678@alpinix.auth', 'P+819012345678@alpinix.auth'],
  ['p+ski@tarnova.example', 'p+ski@tarnova.example'],
])('of the e-mail %p the app shows %p', (email, shown) => {
  expect(getPublicFacingAuthEmail(email)).toBe(shown);
});

test.each([
  [' +81 (90) 1234-5678 ', '+819012345678'],
  ['819012345678', '+819012345678'],
  ['09012345678', null],
  ['+123456', null],
  ['+1234567890123456', null],
  ['++819012345678', null],
  [null, null],
])('reads the phone number %p as %p', (input, number) => {
  expect(normalizeAccountPhone(input)).toBe(number);
});

test.each([
  [
    { email: ' Mia@Tarnova.example ', phone: '819012345678' },
    { kind: 'email', value: 'mia@tarnova.example' },
  ],
  [
    { email: 'p+819012345678@alpinix.auth', phone: '819012345678' },
    { kind: 'phone', value: '+819012345678' },
  ],
  [{ email: 'mia@tarnova' }, null],
])('reaches %p at %p', (user, contact) => {
  expect(getAccountDeletionContact(user)).toEqual(contact);
});
