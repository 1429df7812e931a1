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

/** Opens the step with the certificates. This coach's application already has one. */
async function openCertificates(page: Page) {
  const screen = workspace(page);
  await openSignedIn(page, coach, APPLICATION);
  await screen.goOnTo('2');
  return screen;
}

/** Delays all requests to an address until the returned function is called. */
async function delayRequests(page: Page, address: string) {
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route(address, (route) => released.then(() => route.continue()));
  return release;
}

test('a photo that is picked offline is uploaded when the connection is back', async ({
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

test('a file that is too large, not a picture or picked twice shows an error', async ({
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

  // A photo of an unusual type is converted to JPEG.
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

test('an upload that was interrupted by closing the app can be repeated', async ({ page }) => {
  const { texts, addCertificate, button, certificate, pick, see } = await openCertificates(page);
  await page.route('**/upload/sign/**', () => undefined);
  await addCertificate(photo(1));
  await expect(button(texts.cancelCertificateUpload)).toBeVisible();
  await page.goto(APPLICATION);
  await see(texts.certificateNetworkFailed);
  await page.unrouteAll({ behavior: 'ignoreErrors' });
  // After a reload, a browser no longer has access to the picked file.
  await button('Try again').click();
  await see(texts.certificateLocalFileMissing);
  await pick(button(texts.replaceCertificate), photo(1));
  await expect(certificate(2)).toBeVisible();
});

test('an upload goes on after its page has closed, and the next page shows it', async ({
  page,
}) => {
  const { texts, addCertificate, button, certificate, goOnTo } = await openCertificates(page);
  const openTab = (name: RegExp) => page.getByRole('tab', { name }).click();
  const letUpload = await delayRequests(page, '**/upload/sign/**');
  await addCertificate(photo(1));
  await openTab(/Workspace/);
  await button(texts.fixApplication).click();
  await expect(button(texts.cancelCertificateUpload)).toBeVisible();
  await openTab(/Messages/);
  letUpload();
  await openTab(/Workspace/);
  await expect(certificate(2)).toBeVisible();
  await goOnTo('3');
});

test('deleting a certificate does not affect one that is uploaded meanwhile', async ({
  page,
  backend,
}) => {
  const { texts, addCertificate, certificate, goOnTo, see } = await openCertificates(page);
  const [old] = (await applicationOf(backend, coach)).draft.qualifications.assetSessionIds ?? [];
  const letUpload = await delayRequests(page, '**/upload/sign/**');
  const letDelete = await delayRequests(page, `**/assets/${old}`);
  await addCertificate(photo(1));
  await certificate(1).getByRole('button').click();
  await page.getByRole('dialog').getByRole('button', { name: texts.deleteCertificate }).click();
  letUpload();
  await expect(certificate(2)).toBeVisible();
  letDelete();
  await see(texts.certificateRemovedEvidenceRetained);
  await expect(certificate(2)).toBeHidden();
  await goOnTo('3');
  const remaining = (await applicationOf(backend, coach)).draft.qualifications.assetSessionIds;
  expect(remaining).toHaveLength(1);
  expect(remaining).not.toContain(old);
});
