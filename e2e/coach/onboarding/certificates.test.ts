import type { Page } from '@playwright/test';

import { people } from '../../../local-backend/data/people';
import {
  APPLICATION,
  applicationOf,
  photo,
  PRESIGN_CALL,
  workspace,
} from '../../support/coachWorkspace';
import { openSignedIn } from '../../support/signIn';
import { expect, test } from '../../support/test';

const { rejectedCoach: coach } = people;

test.use({ expectedErrors: [/net::ERR_/] });

/** The application has one certificate already. */
async function openCertificates(page: Page) {
  const screen = workspace(page);
  await openSignedIn(page, coach, APPLICATION);
  await screen.goOnTo('2');
  return screen;
}

/** Keeps the requests of an address waiting, until the function that it gives is called. */
async function hold(page: Page, address: string) {
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route(address, (route) => released.then(() => route.continue()));
  return release;
}

test('a photo that is picked offline goes up when the connection returns', async ({
  page,
  picture,
}) => {
  const { texts, addCertificate, certificate, see } = await openCertificates(page);
  await page.context().setOffline(true);
  await expect(page.getByText(/offline/i).first()).toBeVisible();
  await addCertificate(photo(1));
  await see(texts.certificateWaitingNetwork);
  await picture('waiting');
  await page.context().setOffline(false);
  await expect(certificate(2)).toBeVisible();
});

test('a photo that is too large, no picture or picked twice says so', async ({
  page,
  backend,
  picture,
}) => {
  const { texts, addCertificate, button, certificate, pick, row, see } =
    await openCertificates(page);
  await addCertificate({ ...photo(1), buffer: Buffer.alloc(10 * 1024 * 1024 + 1) });
  await see('The current limit is 10 MB.');
  await addCertificate({ name: 'notes.txt', mimeType: 'text/plain', buffer: Buffer.from('notes') });
  await expect(row('notes.txt')).toContainText(texts.certificateFormatFailed);
  expect(await backend.calls(PRESIGN_CALL)).toEqual([]);
  await addCertificate({ ...photo(2), buffer: Buffer.from('no picture') });
  await expect(row('photo-2.png')).toContainText(texts.certificateFormatFailed);
  await certificate(1).scrollIntoViewIfNeeded();
  await picture('failed');
  await button(texts.next).click();
  await see(texts.resolveCertificateUploads);

  // One of a rare type is written out anew.
  const rare = { ...photo(3), name: 'scan.webp', mimeType: 'image/webp' };
  await pick(row('notes.txt').getByRole('button', { name: texts.replaceCertificate }), rare);
  await expect(certificate(2)).toBeVisible();
  expect(await backend.lastBody('POST', PRESIGN_CALL)).toMatchObject({
    fileName: 'scan.jpg',
    status: 'selected',
  });
  await addCertificate(rare);
  await see(texts.certificateAlreadyAdded);
  await button('Clear 2 failed items').click();
  await expect(button(texts.replaceCertificate)).toHaveCount(0);
});

test('an upload that is cut off by closing the app has a way on', async ({ page }) => {
  const { texts, addCertificate, button, certificate, pick, see } = await openCertificates(page);
  await page.route('**/upload/sign/**', () => undefined);
  await addCertificate(photo(1));
  await expect(button(texts.cancelCertificateUpload)).toBeVisible();
  await page.goto(APPLICATION);
  await see(texts.certificateNetworkFailed);
  await page.unrouteAll({ behavior: 'ignoreErrors' });
  // A browser has forgotten the picked file by now.
  await button('Try again').click();
  await see(texts.certificateLocalFileMissing);
  await pick(button(texts.replaceCertificate), photo(1));
  await expect(certificate(2)).toBeVisible();
});

test('deleting a certificate leaves the one that went up meanwhile', async ({ page, backend }) => {
  const { texts, addCertificate, certificate, goOnTo, see } = await openCertificates(page);
  const [old] = (await applicationOf(backend, coach)).draft.qualifications.assetSessionIds ?? [];
  const letUpload = await hold(page, '**/upload/sign/**');
  const letDelete = await hold(page, `**/assets/${old}`);
  await addCertificate(photo(1));
  await certificate(1).getByRole('button').click();
  await page.getByRole('dialog').getByRole('button', { name: texts.deleteCertificate }).click();
  letUpload();
  await expect(certificate(2)).toBeVisible();
  letDelete();
  await see(texts.certificateRemovedEvidenceRetained);
  await expect(certificate(2)).toBeHidden();
  await goOnTo('3');
  const kept = (await applicationOf(backend, coach)).draft.qualifications.assetSessionIds;
  expect(kept).toHaveLength(1);
  expect(kept).not.toContain(old);
});
