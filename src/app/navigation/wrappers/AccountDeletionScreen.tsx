import { AccountDeletionScreen as DeletionScreen } from '@/account/deletion/AccountDeletionScreen';
import { forgetApplicationOf } from '@/coach/onboarding/storedApplication';

/** Also deletes the user's unsent application as a coach. */
export function AccountDeletionScreen() {
  return <DeletionScreen forgetApplication={forgetApplicationOf} />;
}
