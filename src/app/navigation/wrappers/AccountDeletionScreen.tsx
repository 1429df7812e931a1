import { AccountDeletionFeatureScreen as DeletionScreen } from '@/account/deletion/AccountDeletionFeatureScreen';
import { forgetApplicationOf } from '@/coach/onboarding/storedApplication';

/** Also deletes the user's unsent application as a coach. */
export function AccountDeletionScreen() {
  return <DeletionScreen forgetApplication={forgetApplicationOf} />;
}
