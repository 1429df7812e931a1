/*
 * Signs in one sample account per row, opens the coach dashboard and checks the text that greets
 * it. Each row pairs an account with a key of texts.gateTitle, except 'bookable', whose title is
 * stored outside that table and is therefore chosen separately.
 */
import { people } from '../../../local-backend/data/people';
import { workspace } from '../../support/coachWorkspace';
import { openSignedIn } from '../../support/signIn';
import { test } from '../../support/test';

for (const [person, gate] of [
  [people.newCoach, 'wizard'],
  [people.pendingCoach, 'pending'],
  [people.rejectedCoach, 'rejected'],
  [people.approvedCoach, 'approved'],
  [people.bannedCoach, 'banned'],
  [people.learner, 'student'],
  [people.coach, 'bookable'],
] as const) {
  test(`a sample account shows the gate ${gate}`, async ({ page, picture }) => {
    const { texts, see } = workspace(page);
    await page.setViewportSize({ width: 390, height: 1300 });
    await openSignedIn(page, person, '/account/coach/dashboard');
    await see(gate === 'bookable' ? texts.bookableTitle : texts.gateTitle[gate]);
    await picture('workspace');
  });
}
