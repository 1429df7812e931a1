/*
 * Adds one route that books the points from the request body to the account in the path, under the
 * `manual_adjust` kind.
 */
import type { AddRoutes } from '../backendContext';
import { bookPoints } from '../rules/points';
import { done, ROOT } from './controlPath';

/** Lets tests give points to an account. */
export const pointsControls: AddRoutes = ({ web, state }) => {
  web.post(`${ROOT}/points/:accountId`, async (call) => {
    const { points } = await call.req.json<{ points: number }>();
    bookPoints(state, call.req.param('accountId'), 'manual_adjust', points);
    return done();
  });
};
