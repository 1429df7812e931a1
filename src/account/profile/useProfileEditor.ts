/*
 * Connects a `ProfileEditor` to a page. Notices of the editor become toasts, its `load` is handed
 * to the page's loading, and its state is read as observable state and judged anew on each render.
 * The page receives the editor for its actions, together with the form and the judgement for
 * display.
 */
import { useEffect, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { pickFailureText } from '@/i18n/pickFailureText';
import { useLeaveGuard } from '@/navigation/useLeaveGuard';
import { usePageLoad } from '@/navigation/usePageLoad';
import { useObservableState } from '@/runtime/ObservableState';
import { useToast } from '@/ui/overlays/ToastProvider';

import { useAccountCopy } from '../copy/accountCopy';
import { evaluateProfileForm, ProfileEditor } from './ProfileEditor';

/** Loads the profile, reports the result of changes, and asks before discarding them. */
export function useProfileEditor() {
  const c = useAccountCopy();
  const { t } = useI18n();
  const { show } = useToast();
  // The initialiser runs only on the first render, so the same editor, with its unsaved changes,
  // survives later renders.
  const [editor] = useState(() => new ProfileEditor());
  // `onNotice` returns its own unsubscribe function, which the effect passes on as its cleanup.
  useEffect(
    () =>
      editor.onNotice((notice, thrown) => {
        const tone = notice === 'saved' ? 'success' : 'error';
        show(pickFailureText(t, thrown, c[notice]), tone);
      }),
    [c, editor, show, t],
  );
  usePageLoad('account:profile', editor.load);

  const form = useObservableState(editor.state);
  const evaluation = evaluateProfileForm(form);
  // While a save is running nothing is asked, since the changes are already on their way to the
  // server.
  useLeaveGuard(evaluation.hasChanges && !form.saving, {
    title: c.unsavedTitle,
    message: c.unsavedBody,
    stayLabel: c.stay,
    leaveLabel: c.leave,
  });
  return { editor, ...form, ...evaluation };
}
