import { COACH_SEARCH_LEVELS, COACH_SEARCH_SPORTS } from '../../../../src/domain/coachSearch';
import { fieldsOf, oneOf, textsOf } from '../../../../src/domain/fields';
import type { AddRoutes } from '../../../backendContext';
import { text } from '../../../core/json';
import { refusal } from '../../../core/Refusal';
import { applicationOf, type Draft } from '../../../data/coaches/applications';
import { jsonBody } from '../../../hosted/call';
import { changeDraft, submitApplication } from '../../../rules/coaches/application';
import { requireLegalConsent } from '../../../rules/legalConsent';
import { respond } from '../../responses';
import { COACH_API, requireCoachAccount } from '../coachAccount';
import { ownUpload } from './uploads';

const STEPS = [1, 2, 3];
const MAX_CHARACTERS = 120;

const typed = (value: unknown) => text(value).slice(0, MAX_CHARACTERS) || undefined;

/** Reads one section of a draft. Fields may be missing, and unknown fields are ignored. */
function sentSection(section: unknown, value: unknown): Partial<Draft> {
  const fields = fieldsOf(value);
  switch (section) {
    case 'identity':
      return {
        identity: {
          realName: typed(fields.realName),
          nationality: typed(fields.nationality),
          documentType: oneOf(['id_card', 'passport', 'other'], fields.documentType),
          documentNumber: typed(fields.documentNumber),
          accuracyConfirmed: fields.accuracyConfirmed === true,
        },
      };
    case 'qualifications':
      return {
        qualifications: {
          sportType: oneOf(COACH_SEARCH_SPORTS, fields.sportType),
          levelApplied: oneOf(COACH_SEARCH_LEVELS, fields.levelApplied),
          assetSessionIds: [...new Set(textsOf(fields.assetSessionIds))],
        },
      };
    case 'profile':
      return {
        profile: {
          agreementAccepted: fields.agreementAccepted === true,
          privacyAccepted: fields.privacyAccepted === true,
          riskAccepted: fields.riskAccepted === true,
        },
      };
    default:
      throw refusal(400, 'INVALID_SECTION');
  }
}

/** Reads, saves and submits a coach's application. */
export const applicationCalls: AddRoutes = ({ web, state }) => {
  const root = `${COACH_API}/onboarding`;

  web.get(`${root}/draft`, (call) => {
    const coach = requireCoachAccount(state, call);
    const { draft, version, currentStep } = applicationOf(state, coach);
    return respond({ coachUserId: coach.id, draft, draftVersion: version, currentStep });
  });

  web.patch(`${root}/draft`, async (call) => {
    const coach = requireCoachAccount(state, call);
    const { section, value, draftVersion, currentStep } = await jsonBody(call);
    const application = changeDraft(state, coach, draftVersion, sentSection(section, value));
    application.currentStep = oneOf(STEPS, currentStep) ?? application.currentStep;
    return respond({ draft: application.draft, draftVersion: application.version });
  });

  web.delete(`${root}/assets/:id`, async (call) => {
    const coach = requireCoachAccount(state, call);
    const upload = ownUpload(state, coach, call.req.param('id'));
    if (upload.kind !== 'certificate') throw refusal(404, 'ASSET_NOT_FOUND');
    const { draftVersion, qualifications } = await jsonBody(call);
    const sent = fieldsOf(qualifications);
    const assetSessionIds = textsOf(sent.assetSessionIds).filter((id) => id !== upload.id);
    const rest = sentSection('qualifications', { ...sent, assetSessionIds });
    const { draft, version } = changeDraft(state, coach, draftVersion, rest);
    upload.status = 'deleted';
    return respond({
      draft,
      draftVersion: version,
      historicalEvidenceRetained: upload.wasSubmitted,
    });
  });

  // If the response to the first submission was lost, the app submits again as if it were the first
  // time.
  web.on('POST', [`${root}/submit`, `${root}/resubmit`], async (call) => {
    const coach = requireCoachAccount(state, call);
    const sent = await jsonBody(call);
    if (!text(sent.idempotencyKey)) throw refusal(400, 'IDEMPOTENCY_KEY_REQUIRED');
    requireLegalConsent(call, sent);
    submitApplication(state, coach);
    return respond();
  });
};
