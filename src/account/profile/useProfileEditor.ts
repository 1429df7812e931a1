import { useEffect, useState } from 'react';

import { useLeaveGuard } from '@/navigation/useLeaveGuard';
import { usePageLoad } from '@/navigation/usePageLoad';
import { useObservableState } from '@/runtime/ObservableState';
import { useAuth } from '@/session/AuthProvider';
import { useDialog } from '@/ui/overlays/DialogProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

import { useAccountCopy } from '../copy/accountCopy';
import { evaluateProfileForm, ProfileEditor } from './ProfileEditor';

/** Loads the profile, reports the result of changes, and asks before discarding them. */
export function useProfileEditor() {
  const c = useAccountCopy();
  const { user } = useAuth();
  const { show } = useToast();
  const { ask } = useDialog();
  const [editor] = useState(() => new ProfileEditor(user?.id ?? ''));
  useEffect(
    () =>
      editor.onNotice((notice) => {
        if (notice === 'photosRefused')
          void ask({ title: c.permissionTitle, message: c.permissionBody });
        else show(c[notice], notice === 'saved' ? 'success' : 'error');
      }),
    [ask, c, editor, show],
  );
  usePageLoad('account:profile', editor.load);

  const form = useObservableState(editor.state);
  const evaluation = evaluateProfileForm(form);
  useLeaveGuard(evaluation.hasChanges && !form.saving, {
    title: c.unsavedTitle,
    message: c.unsavedBody,
    stayLabel: c.stay,
    leaveLabel: c.leave,
  });
  return { editor, ...form, ...evaluation };
}
