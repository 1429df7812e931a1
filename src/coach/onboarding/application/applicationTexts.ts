import type { MessageKey } from '@/i18n/catalogs/messageCatalog';

import type { LaunchBootstrap } from '../../launchBootstrapApi';

type Stage = Pick<LaunchBootstrap, 'gate' | 'certificationReviewPending'>;

const isApproved = ({ gate }: Stage) => gate === 'approved' || gate === 'bookable';

/** Explains to a coach who has already applied what a change will cause. */
export function stageNotice(stage: Stage): MessageKey | undefined {
  if (stage.certificationReviewPending) return 'coachLaunch.certificationChangeKeepsApproval';
  if (stage.gate === 'pending') return 'coachLaunch.pendingApplicationEditable';
  return isApproved(stage) ? 'coachLaunch.approvedApplicationEditable' : undefined;
}

export function submitLabel(stage: Stage): MessageKey {
  if (stage.gate === 'rejected') return 'coachLaunch.resubmit';
  if (stage.gate === 'pending' || stage.certificationReviewPending) {
    return 'coachLaunch.submitApplicationUpdate';
  }
  return isApproved(stage) ? 'coachLaunch.submitCertificationChange' : 'coachLaunch.submit';
}

export function submitFailureText(code: string): MessageKey {
  switch (code) {
    case 'ONBOARDING_BACKEND_NOT_READY':
      return 'coachLaunch.submitBackendNotReady';
    case 'ONBOARDING_BACKEND_SCHEMA_MISMATCH':
    case 'ONBOARDING_BACKEND_PERMISSION_DENIED':
      return 'coachLaunch.submitBackendConfigurationError';
    case 'ONBOARDING_INCOMPLETE':
      return 'coachLaunch.submitIncomplete';
    case 'CONSENT_VERSION_REQUIRED':
    case 'UPGRADE_REQUIRED':
      return 'booking.consentRefreshRequired';
    default:
      return 'coachLaunch.submitFailed';
  }
}
