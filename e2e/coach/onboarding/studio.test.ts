/*
 * Drives the coach's profile form in a real browser, from the first edit to what a learner sees
 * afterwards. Text fields become a draft that survives a reload and reaches the backend only
 * through the save button, while avatar and photo changes take effect without it. The tests
 * therefore move between the form, the dashboard and fresh page loads to tell drafts from stored
 * values. The helpers from workspace(page) find controls by the app's own texts.
 */
import { people } from '../../../local-backend/data/people';
import { enCatalog } from '../../../src/i18n/catalogs/en';
import { photo, workspace } from '../../support/coachWorkspace';
import { openSignedIn } from '../../support/signIn';
import { expect, test } from '../../support/test';

const { coach, approvedCoach, learner } = people;
const STUDIO = '/account/coach/profile';
const PROFILE_CALL = '/api/mobile/coach/profile';
const VIDEO = 'https://www.bilibili.com/video/BV1xx411c7mD/';

// The coach's page requests a preview from the video site, which cannot be reached here.
test.use({ expectedErrors: [/bilibili\.com/, /net::ERR_FAILED/] });

test('a learner sees a bookable coach’s new name, photo order and video', async ({
  page,
  backend,
  picture,
  secondPerson,
}) => {
  const { texts, button, field, row, see, seeHeading } = workspace(page);
  await openSignedIn(page, coach, STUDIO);
  await field(texts.publicName).fill('Kenji of Niseko');
  await picture('about you');
  await page.getByRole('tab', { name: texts.profileTabMedia }).click();
  // The number in the label is how many photos may still be added; at 0 the button stays visible
  // but disabled.
  await expect(button('Choose photos (up to 0)')).toBeDisabled();
  await row('Lesson photo 2').getByRole('button', { name: texts.moveEarlier }).click();
  await expect.poll(() => backend.calls(PROFILE_CALL)).toHaveLength(2);
  // The name typed earlier has not been saved, so the notice must still show once the backend has
  // recorded two calls to the profile path.
  await see(texts.unsaved);
  await picture('media');

  // A link to another site is refused with a message, and the form stays open so that the next
  // value can replace it.
  await field(texts.introVideoLinkTitle).fill('https://example.com/video');
  await button(texts.saveProfile).click();
  await see(texts.introVideoUrlInvalid);
  // Imitates text pasted from a share button: a title in front, a query and a full stop behind.
  // Only the address between them may be stored, which the sourceUrl check below proves.
  await field(texts.introVideoLinkTitle).fill(`【滑雪】${VIDEO}?share=1。`);
  await button(texts.saveProfile).click();
  await seeHeading(enCatalog.navigation.coach.dashboard);

  const visitor = await secondPerson(learner);
  // The second person has a page of their own, so the video site has to be blocked there too. The
  // aborted requests cause the net::ERR_FAILED errors allowed above.
  await visitor.route('https://*.bilibili.com/**', (route) => route.abort());
  // Starts listening before the navigation, because a response that arrives earlier would be
  // missed. It is awaited only at the end.
  const response = visitor.waitForResponse(`**/api/coaches/${coach.id}*`);
  await visitor.goto(`/coaches/${coach.id}`);
  await expect(visitor.getByRole('heading', { name: 'Kenji of Niseko' })).toBeVisible();
  await expect(visitor.getByRole('button', { name: 'Bilibili video' })).toBeVisible();
  // The list mixes the video with the photos: the video comes first, then photo 2, which was moved
  // ahead of photo 1. The slice is needed because toMatchObject compares arrays of equal length
  // only.
  expect((await (await response).json()).videos.slice(0, 3)).toMatchObject([
    { sourceUrl: VIDEO },
    { id: `${coach.id}-2` },
    { id: `${coach.id}-1` },
  ]);
});

test('leaving with unsaved changes asks for confirmation once', async ({ page, picture }) => {
  const { texts, button, field, seeHeading } = workspace(page);
  await openSignedIn(page, approvedCoach);
  await button('Public profile').click();
  await field(texts.publicName).fill('Somebody else');
  await button(texts.backToWorkspace).click();
  await picture('question');
  await button(texts.keepEditing).click();
  await expect(field(texts.publicName)).toHaveValue('Somebody else');
  await button(texts.backToWorkspace).click();
  await button(texts.discardChanges).click();
  // The dashboard follows directly on the one answer, so no second question may appear in between.
  await seeHeading(texts.gateTitle.approved);
  await button('Public profile').click();
  // Opening the form again shows the stored name, so discarding has dropped the draft and not
  // merely closed the form.
  await expect(field(texts.publicName)).toHaveValue(approvedCoach.name);
});

test('an unsaved profile outlasts the end of the app, and an emptied link removes the video', async ({
  page,
}) => {
  const { texts, button, field, see, seeHeading } = workspace(page);
  await openSignedIn(page, coach, STUDIO);
  await field(texts.publicName).fill('Kenji of Niseko');
  // A full navigation away from the app's pages ends the running app, so the draft can come back
  // only from storage that outlives it.
  await page.goto('/metadata.json');
  await page.goto(STUDIO);
  await expect(field(texts.publicName)).toHaveValue('Kenji of Niseko');
  await page.getByRole('tab', { name: texts.profileTabMedia }).click();
  await see(texts.unsaved);

  await field(texts.introVideoLinkTitle).fill(VIDEO);
  await button(texts.saveProfile).click();
  await seeHeading(enCatalog.navigation.coach.dashboard);
  await page.goto(STUDIO);
  await page.getByRole('tab', { name: texts.profileTabMedia }).click();
  await field(texts.introVideoLinkTitle).fill('');
  await button(texts.saveProfile).click();
  // Cancelling keeps the video and puts its link back into the field, which is why the field has
  // to be emptied a second time below.
  await button(enCatalog.common.cancel).click();
  await expect(field(texts.introVideoLinkTitle)).toHaveValue(VIDEO);
  await field(texts.introVideoLinkTitle).fill('');
  await button(texts.saveProfile).click();
  await page.getByRole('dialog').getByRole('button', { name: texts.deleteMedia }).click();
  await seeHeading(enCatalog.navigation.coach.dashboard);
  await page.goto(STUDIO);
  await page.getByRole('tab', { name: texts.profileTabMedia }).click();
  await expect(field(texts.introVideoLinkTitle)).toHaveValue('');
  // With nothing changed since loading there is nothing to save, so the empty link is the stored
  // state and not a draft.
  await expect(button(texts.saveProfile)).toBeDisabled();
});

test('changes to photos are saved at once, within the limits', async ({ page, picture }) => {
  const { texts, button, pick, row, see } = workspace(page);
  const remove = async (name: string) => {
    await row(name).getByRole('button', { name: texts.deleteMedia }).click();
    // The dialog's button has the same label as the one in the row, so the search is limited to
    // the dialog.
    await page.getByRole('dialog').getByRole('button', { name: texts.deleteMedia }).click();
  };
  await openSignedIn(page, approvedCoach, STUDIO);
  await button(texts.replaceAvatar).click();
  await page.getByRole('radio', { name: 'System avatar 3' }).click();
  await see(texts.systemAvatarSelected);

  await page.getByRole('tab', { name: texts.profileTabMedia }).click();
  await expect(row('Lesson photo 3')).toContainText(texts.mediaStatus.pending);
  // This photo is still pending, and its removal is refused even after the confirmation. Photo 1
  // can be removed.
  await remove('Lesson photo 3');
  await see(texts.assetChangeRestricted);
  await remove('Lesson photo 1');
  await expect(row('Lesson photo 1')).toBeHidden();

  const heic = { name: 'slope.heic', mimeType: 'image/heic', buffer: Buffer.from('no picture') };
  await pick(button('Choose photos (up to 3)'), heic);
  await see(texts.assetTypeInvalid);
  // In a mixed choice the valid photo is kept although its neighbour fails. The limit is still 3
  // here because the refused file before it used up no place.
  await pick(button('Choose photos (up to 3)'), photo(2), heic);
  await see(texts.somePhotosFailed);
  // Photo 1 was removed above, so a row with this name can only be the new upload.
  await expect(row('Lesson photo 1')).toBeVisible();
  await picture('media');
});
