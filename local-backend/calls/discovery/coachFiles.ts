/*
 * Serves files of coaches: a generator makes a file's content from its path, and a route lists
 * readable URLs of a bookable coach's certificate pictures.
 */
import type { AddRoutes } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import { findCoach } from '../../data/coaches/coaches';
import { certificateKey, certificatePictures, filesOf } from '../../data/coaches/coachFiles';
import { findBookableCoach } from '../../rules/coaches/gate';

export const coachFiles: AddRoutes = ({ web, state, files }) => {
  files.addGenerator((path) => {
    // The first run of 36 hex digits and hyphens in the path is taken as the coach's id. The whole
    // path must then equal that of one of this coach's files.
    const coach = findCoach(state, /[\da-f-]{36}/.exec(path)?.[0]);
    const file = coach && filesOf(coach).find((own) => own.path === path);
    return file?.make();
  });

  web.get('/api/mobile/coach-signed-assets', (call) => {
    const coach = findBookableCoach(state, call.req.query('coachId'));
    if (!coach) throw refusal(404, 'COACH_NOT_FOUND');
    const pictures =
      call.req.query('includeCertificates') === '1' ? certificatePictures(coach) : [];
    return Response.json({
      certificates: pictures.map(({ path }, index) => ({
        id: certificateKey(index),
        fileUrl: files.readUrl(path),
      })),
    });
  });
};
