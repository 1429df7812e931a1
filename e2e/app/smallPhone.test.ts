import { people } from '../../local-backend/data/people';
import { cardsOf } from '../support/coachCards';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

test.use({ viewport: { width: 320, height: 568 } });

test('the error after a wrong password is in view, and the terms fit the screen', async ({
  page,
  picture,
}) => {
  await page.goto('/saved');
  await page.getByRole('textbox', { name: 'Email address' }).fill(people.learner.email);
  await picture('sign-in');
  await page.getByRole('textbox', { name: 'Password' }).fill('a wrong one');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toBeInViewport({ ratio: 1 });
  await picture('wrong password');

  await page.getByRole('button', { name: 'Create account' }).click();
  await expect(page.locator(':focus').getByRole('heading').first()).toHaveText(
    'Create your account',
  );
  await picture('registration');
  await page.getByRole('button', { name: /: Terms of Service$/ }).click();
  await expect(page.getByText('Please scroll to the bottom')).toBeVisible();
  await picture('terms');
});

test('the filters show the number of coaches on one line', async ({ page, picture }) => {
  await page.goto('/search');
  await page.getByRole('button', { name: 'Narrow results' }).click();
  const apply = page.getByRole('button', { name: /^View [1-9]\d+ coaches$/ });
  expect((await apply.boundingBox())?.height).toBe(48);
  await picture('filters');
});

test('a removal far down the saved list can be undone where the user is', async ({
  page,
  picture,
}) => {
  await openSignedIn(page, people.learner, '/saved');
  await page.getByRole('button', { name: 'Save coach' }).last().click();
  await expect(page.getByRole('button', { name: /Undo$/ })).toBeInViewport({ ratio: 1 });
  await expect(cardsOf(page).last()).toBeInViewport();
  await picture('undo');
});
