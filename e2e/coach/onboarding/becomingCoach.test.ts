import { people } from '../../../local-backend/data/people';
import { fill } from '../../../src/i18n/fill';
import {
  applicationOf,
  DRAFT_CALL,
  photo,
  registerAsCoach,
  review,
  workspace,
} from '../../support/coachWorkspace';
import { LANGUAGES } from '../../support/languages';
import { openSignedIn } from '../../support/signIn';
import { expect, test } from '../../support/test';

const applicant = { email: 'noah@example.com' };
const NOTE = 'Your certificate is blurred.';
const SHARED_VIDEO = 'Look at this (https://youtu.be/jNQXAC9IVRw?si=abc)!';

for (const [locale, catalog] of Object.entries(LANGUAGES)) {
  test.describe(`in ${locale}`, () => {
    test.use({ locale, viewport: { width: locale === 'zh-CN' ? 390 : 320, height: 720 } });

    test('a coach registers, applies, is rejected, resubmits and is approved', async ({
      page,
      backend,
      picture,
    }) => {
      test.slow();
      const coach = workspace(page, catalog);
      const { texts, button, choice, see, seeHeading } = coach;
      await registerAsCoach(page, backend, applicant, catalog);
      await see(texts.gettingStartedTitle);
      await picture('hub');
      await button(texts.startApplication).click();

      await button(texts.identityContinue).click();
      await expect(coach.field(texts.realName)).toBeFocused();
      await see(texts.identityError.accuracyConfirmed);
      await picture('identity missing');
      await coach.fillIdentity();
      await coach.goOnTo('2');

      await button(texts.next).click();
      await see(texts.completeQualificationStep);
      await choice('radio', texts.ski).click();
      await choice('radio', texts.levelName.level_2).click();
      await picture('level');
      await coach.addCertificate(photo(1));
      await coach.addCertificate(photo(2));
      await coach.certificate(2).scrollIntoViewIfNeeded();
      await picture('certificates');
      await coach.goOnTo('3');
      await expect(button(texts.submit)).toBeDisabled();
      await coach.agree();
      await picture('agreements');
      await button(texts.submit).click();
      await seeHeading(texts.gateTitle.pending);

      expect((await applicationOf(backend, applicant)).underReview?.draft).toMatchObject({
        identity: { realName: 'Noah Berg', nationality: 'SE', documentNumber: 'AB 123' },
        qualifications: { levelApplied: 'level_2', assetSessionIds: { length: 2 } },
      });
      const saves = (await backend.calls(DRAFT_CALL)).filter(({ method }) => method === 'PATCH');
      expect(saves).toHaveLength(3);
      expect(await page.evaluate(() => Object.keys(localStorage).join())).not.toContain(
        'coach-launch',
      );

      await review(backend, applicant, NOTE);
      await page.reload();
      await see(NOTE);
      await picture('refused');
      await button(texts.fixApplication).click();
      await coach.goOnTo('2');
      await coach.certificate(1).getByRole('button').click();
      await page.getByRole('dialog').getByRole('button', { name: texts.deleteCertificate }).click();
      await see(texts.certificateRemovedEvidenceRetained);
      await coach.addCertificate(photo(3));
      await expect(coach.certificate(2)).toBeVisible();
      await coach.goOnTo('3');
      await button(texts.resubmit).click();
      await seeHeading(texts.gateTitle.pending);

      await review(backend, applicant);
      await page.reload();
      await seeHeading(texts.gateTitle.approved);
      await see(texts.taskLockedByResort);
    });

    test('a complete profile appears in the preview and unlocks pricing', async ({
      page,
      backend,
      picture,
    }) => {
      test.slow();
      const { texts, button, field, choice, see, row, pick } = workspace(page, catalog);
      const completeness = page.getByRole('progressbar', { name: texts.profileCompleteness });
      const dialog = page.getByRole('dialog');
      await review(backend, people.pendingCoach);
      await openSignedIn(page, people.pendingCoach);
      await page.evaluate(
        (tag) => localStorage.setItem('alpinix.locale', tag),
        locale.replace('-US', ''),
      );
      await page.reload();
      await button(texts.readinessAction.profile).click();

      await expect(completeness).toHaveAttribute('aria-valuenow', '33');
      await button(texts.nextStep).click();
      await see(texts.profileIdentityStepIncomplete);
      await field(texts.publicName).fill('Lena');
      await field(texts.bioZh).fill('我喜欢教初学者。');
      await button(texts.addAvatar).click();
      await picture('avatar sheet');
      await pick(button(texts.chooseFromPhotos), photo(4));
      await expect(button(texts.replaceAvatar)).toBeEnabled();
      await expect(field(texts.publicName)).toHaveValue('Lena');
      await picture('about you');
      await button(texts.nextStep).click();

      await field(texts.experience).fill('6');
      await button(texts.increaseExperience).click();
      await choice('checkbox', texts.languageName.other).click();
      await picture('teaching');
      await button(texts.chooseOtherLanguage).click();
      await field(texts.languageSearchPlaceholder).fill('german');
      await dialog.getByRole('checkbox').click();
      await choice('checkbox', texts.styleName.carving).click();
      await picture('styles');
      await page.getByRole('button', { name: texts.chooseResorts }).click();
      await field(texts.countrySearchPlaceholder).fill('jp');
      await dialog.getByRole('checkbox').click();
      await dialog.getByRole('checkbox', { name: 'Niseko' }).click();
      await dialog.getByRole('checkbox', { name: 'Furano' }).click();
      await picture('resorts');
      await button(fill(texts.confirmResorts, { count: 2 })).click();
      await choice('radio', texts.policyName.strict).click();
      await picture('policy');
      await button(texts.nextStep).click();

      await pick(button(fill(texts.choosePhotos, { count: 5 })), photo(1), photo(2), photo(3));
      await expect(row(fill(texts.galleryItem, { number: 3 }))).toBeVisible();
      await button(texts.videoLinkGuideCta).click();
      await picture('guide');
      await button(catalog.common.done).click();
      await field(texts.introVideoLinkTitle).fill(SHARED_VIDEO);
      await button(texts.validateIntroVideoLink).click();
      await expect(field(texts.introVideoLinkTitle)).toHaveValue(/watch\?v=jNQXAC9IVRw$/);
      await expect(completeness).toHaveAttribute('aria-valuenow', '100');
      await picture('video');
      await button(texts.previewAsStudent).click();
      await see(texts.saveBeforePreview);
      await button(texts.saveProfile).scrollIntoViewIfNeeded();
      await picture('media');
      await button(texts.saveProfile).click();

      await expect(button(texts.readinessAction.pricing)).toBeVisible();
      await expect(button(catalog.navigation.coach.pricing)).toBeVisible();
      await button(catalog.navigation.coach.profile).click();
      await button(texts.previewAsStudent).click();
      for (const shown of [
        'Lena',
        '我喜欢教初学者。',
        texts.levelName.level_2,
        texts.styleName.carving,
        texts.introVideoTitle,
        fill(texts.previewExperience, { years: 7 }),
        fill(texts.policyDeadline, { days: 14 }),
      ]) {
        await expect(dialog).toContainText(shown);
      }
      await expect(dialog).toContainText(/German|德语|德語/);
      await expect(dialog).toContainText(/Furano|富良野/);
      await expect(dialog.locator('img')).toHaveCount(4);
      await picture('preview');
    });
  });
}
