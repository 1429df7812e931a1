import { type Ref, useEffect, useRef, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import type { AuthRedirect } from '@/navigation/routes';
import { forgetSignInDestination, rememberSignInDestination } from '@/navigation/signInDestination';
import { endSignInCalls } from '@/runtime/backend/signInCalls';
import type { TextField } from '@/ui/controls/AppTextInput';

import {
  type AuthForm,
  type AuthFormChange,
  emptyForm,
  type FlowOutcome,
  notice,
  type TextFieldName,
} from './model/authForm';
import { findFormErrors } from './model/validation';

/** Responses that arrive sooner do not show the busy state, so that the form does not flicker. */
const SHOW_BUSY_AFTER_MS = 200;

type Work = (form: AuthForm) => Promise<FlowOutcome>;

/** The form of the sign-in screen. It cannot be edited while a request is in progress. */
export interface AuthFormHandle {
  readonly form: AuthForm;
  /** True once a request has taken long enough for the screen to show it. */
  readonly busy: boolean;
  /** Applies a change by the user, then moves the focus if a next field is given. */
  readonly edit: (change: AuthFormChange, nextField?: TextFieldName) => void;
  readonly focus: (name: TextFieldName) => void;
  /** The props that all text fields of the form share. */
  readonly field: (name: TextFieldName) => {
    ref: Ref<TextField>;
    value: string;
    onChangeText: (text: string) => void;
    error: string | undefined;
    editable: boolean;
  };
  /** Submits the current step if all of its fields are valid. */
  readonly submit: (work: Work) => void;
  /** Like `submit`, but without validating the fields. */
  readonly send: (work: Work) => void;
}

export function useAuthForm(redirect: AuthRedirect, onSignedIn: () => void): AuthFormHandle {
  const { t } = useI18n();
  const [form, setForm] = useState(emptyForm);
  const [busy, setBusy] = useState(false);
  // A ref, because a second press can come before the screen re-renders.
  const sending = useRef(false);
  const { attach, focus } = useFieldFocus();
  // Leaving the screen cancels a sign-in that is still in progress.
  useEffect(() => endSignInCalls, []);

  function change(changes: AuthFormChange) {
    setForm((current) => ({ ...current, ...changes }));
  }

  function settle(outcome: AuthFormChange) {
    change(outcome);
    const { fieldErrors = {}, phoneStep } = outcome;
    const names = ['email', 'phone', 'password', 'code'] as const;
    const wrong = names.find((name) => fieldErrors[name]);
    const awaitsCode = phoneStep === 'verify' || phoneStep === 'recoveryVerify';
    if (wrong) focus(wrong);
    else if (awaitsCode) focus('code');
  }

  async function run(work: Work) {
    sending.current = true;
    const waiting = setTimeout(() => setBusy(true), SHOW_BUSY_AFTER_MS);
    change({ fieldErrors: {}, error: null, success: null });
    // Stored before the call, because this screen may be unmounted when the sign-in returns.
    rememberSignInDestination(redirect);
    const outcome = await work(form).catch(() => ({ error: notice('auth.authErrorGeneric') }));
    clearTimeout(waiting);
    if (outcome === 'signed_in') {
      onSignedIn();
      return;
    }
    forgetSignInDestination();
    sending.current = false;
    setBusy(false);
    settle(outcome);
  }

  const edit: AuthFormHandle['edit'] = (changes, nextField) => {
    if (sending.current) return;
    change(changes);
    if (nextField) focus(nextField);
  };

  const send: AuthFormHandle['send'] = (work) => {
    if (!sending.current) void run(work);
  };

  const submit: AuthFormHandle['submit'] = (work) => {
    if (sending.current) return;
    const fault = findFormErrors(form);
    if (fault) settle({ fieldErrors: {}, error: null, success: null, ...fault });
    else send(work);
  };

  const field: AuthFormHandle['field'] = (name) => {
    const error = form.fieldErrors[name];
    return {
      ref: attach(name),
      value: form[name],
      onChangeText: (text) =>
        edit({ [name]: text, fieldErrors: { ...form.fieldErrors, [name]: undefined } }),
      error: error && t(error),
      editable: !busy,
    };
  };

  return { form, busy, edit, focus, field, submit, send };
}

/** Moves the focus to a field once it has rendered and can be edited. */
function useFieldFocus() {
  const fields = useRef<{ [Name in TextFieldName]?: TextField | null }>({});
  const [target, setTarget] = useState<{ name: TextFieldName }>();
  useEffect(() => {
    if (!target) return undefined;
    // Browsers first blur the field whose return key was pressed.
    const timer = setTimeout(() => fields.current[target.name]?.focus(), 0);
    return () => clearTimeout(timer);
  }, [target]);
  return {
    attach: (name: TextFieldName) => (field: TextField | null) => {
      fields.current[name] = field;
    },
    focus: (name: TextFieldName) => setTarget({ name }),
  };
}
