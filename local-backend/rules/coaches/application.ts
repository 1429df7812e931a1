import type { Backend } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import { type CertificateSport, certified } from '../../data/certifications';
import { type Application, applicationOf, type Draft } from '../../data/coaches/applications';
import { type Coach, standingOf } from '../../data/coaches/coach';
import { uploads } from '../../data/coaches/uploads';
import { rewardInvitation } from '../invitations';
import { notify } from '../notify';

const SPORTS: Record<Coach['sport'], CertificateSport[]> = {
  double_board: ['ski'],
  single_board: ['snowboard'],
  both: ['ski', 'snowboard'],
};

/** The completed share of a draft, in per cent. */
export function draftPercent({ identity, qualifications, profile }: Draft): number {
  const { realName, nationality, documentType, documentNumber, accuracyConfirmed } = identity;
  const { sportType, levelApplied, assetSessionIds } = qualifications;
  const answers = [
    ...[realName?.trim(), nationality, documentType, documentNumber?.trim(), accuracyConfirmed],
    ...[sportType, levelApplied, assetSessionIds?.length],
    ...[profile.agreementAccepted, profile.privacyAccepted, profile.riskAccepted],
  ];
  return Math.round((answers.filter(Boolean).length / answers.length) * 100);
}

/**
 * Removes deleted certificates, which the app still sends if it has not learned of the deletion.
 * Refuses another coach's certificate.
 */
function withoutDeleted(state: State, coach: Coach, qualifications: Draft['qualifications']) {
  const assetSessionIds = qualifications.assetSessionIds?.filter((id) => {
    const upload = uploads(state).get(id);
    if (upload?.coachId !== coach.id || upload.kind !== 'certificate') {
      throw refusal(404, 'ASSET_NOT_FOUND');
    }
    return upload.status !== 'deleted';
  });
  return { ...qualifications, assetSessionIds };
}

/** Changes a draft. Refuses changes that are based on an older version. */
export function changeDraft(
  state: State,
  coach: Coach,
  basedOn: unknown,
  changes: Partial<Draft>,
): Application {
  const application = applicationOf(state, coach);
  if (basedOn !== application.version) throw refusal(409, 'DRAFT_VERSION_CONFLICT');
  const { qualifications } = changes;
  application.draft = {
    ...application.draft,
    ...changes,
    ...(qualifications && { qualifications: withoutDeleted(state, coach, qualifications) }),
  };
  application.version += 1;
  return application;
}

function applyDraft(coach: Coach, { identity, qualifications }: Draft): void {
  coach.legalName = identity.realName ?? '';
  coach.nationality = identity.nationality ?? '';
  coach.sport = qualifications.sportType ?? coach.sport;
  coach.level = qualifications.levelApplied ?? coach.level;
}

/** Submits the draft for review. It replaces any draft that is still waiting for one. */
export function submitApplication(state: State, coach: Coach): void {
  const application = applicationOf(state, coach);
  const { draft } = application;
  const certificates = (draft.qualifications.assetSessionIds ?? []).flatMap(
    (id) => uploads(state).get(id) ?? [],
  );
  if (draftPercent(draft) < 100 || certificates.some(({ status }) => status !== 'confirmed')) {
    throw refusal(422, 'ONBOARDING_INCOMPLETE');
  }
  for (const certificate of certificates) certificate.wasSubmitted = true;
  application.underReview = { draft, submittedAt: state.now() };
  application.note = null;
  application.currentStep = 1;
  // An approved coach keeps teaching with the old record until the change is approved.
  if (standingOf(coach) === 'approved') return;
  coach.standing = 'pending';
  applyDraft(coach, draft);
}

/** Approves the submitted draft, or refuses it with a note. */
export function decideApplication(backend: Backend, coach: Coach, note?: string): void {
  const application = applicationOf(backend.state, coach);
  const { underReview } = application;
  if (!underReview) throw refusal(409, 'NOTHING_UNDER_REVIEW');
  application.underReview = undefined;
  if (note) {
    application.note = note;
    if (standingOf(coach) === 'pending') coach.standing = 'rejected';
    notify(backend, coach.id, 'coach.onboarding_rejected', { body: () => note });
    return;
  }
  applyDraft(coach, underReview.draft);
  coach.standing = 'approved';
  // Nobody checks the uploaded photos here, so the coach gets any qualification of the level.
  coach.certifications = SPORTS[coach.sport].map(
    (sport) =>
      coach.certifications.find((own) => own.sport === sport && own.levelKey === coach.level) ??
      certified(sport, coach.level, 'CSIA'),
  );
  notify(backend, coach.id, 'coach.onboarding_approved');
  rewardInvitation(backend, coach.id);
}
