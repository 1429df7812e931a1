/*
 * Adds one path, keyed by e-mail address, with a route for reading and one for deciding. Both find
 * the coach through `applicant`; the decision itself is left to `decideApplication`.
 */
import type { AddRoutes } from '../backendContext';
import { text } from '../core/json';
import { refusal } from '../core/Refusal';
import { accounts } from '../data/accounts';
import { applicationOf } from '../data/coaches/applications';
import { findCoach } from '../data/coaches/coaches';
import { type Call, jsonBody } from '../hosted/call';
import { decideApplication } from '../rules/coaches/application';
import { done, ROOT } from './controlPath';

/** Lets tests read a coach's application, and approve it or, with a note, refuse it. */
export const applicationControls: AddRoutes = (backend) => {
  const { web, state } = backend;
  const path = `${ROOT}/applications/:email`;

  // Throws a 404 when no coach is found, so neither route goes on without one.
  function applicant(call: Call) {
    const account = accounts(state).find(({ email }) => email === call.req.param('email'));
    const coach = findCoach(state, account?.id);
    if (!coach) throw refusal(404, 'COACH_NOT_FOUND');
    return coach;
  }

  web.get(path, (call) => Response.json(applicationOf(state, applicant(call))));

  web.post(path, async (call) => {
    // `text` turns a missing or non-string note into an empty string.
    decideApplication(backend, applicant(call), text((await jsonBody(call)).note));
    return done();
  });
};
