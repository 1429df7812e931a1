import { type Person, SAMPLE_PASSWORD } from '../../../local-backend/data/people';
import { enCatalog } from '../../../src/i18n/catalogs/en';
import type { Phone } from './Phone';

/** Fills and submits the sign-in screen, which must be open, and waits until it has closed. */
export async function signIn(phone: Phone, person: Person, { auth } = enCatalog): Promise<void> {
  await phone.type(auth.emailAddress, person.email);
  const password = await phone.type(auth.password, SAMPLE_PASSWORD);
  await phone.tap(auth.emailPasswordContinue);
  await phone.until('the sign-in to end', () => !phone.views().includes(password));
}
