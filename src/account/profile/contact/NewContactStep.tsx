/*
 * Renders the step in which a new e-mail address or phone number is entered and its code is
 * requested. The step keeps no state of its own: it shows the form it is given, and typing goes
 * back through the handlers of the verification. The keyboard's send key and the button share one
 * `send`.
 */
import { AppButton } from '@/ui/controls/AppButton';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { PhoneInput } from '@/ui/controls/PhoneInput';
import { CountryCodeButton } from '@/ui/overlays/CountryCodeButton';
import { Notice } from '@/ui/states/Notice';

import { useAccountCopy } from '../../copy/accountCopy';
import { type ContactVerification, type ContactForm, hasValidContact } from './ContactVerification';
import { Cooldown } from './Cooldown';

interface NewContactStepProps {
  verification: ContactVerification;
  form: ContactForm;
}

export function NewContactStep({ verification, form }: NewContactStepProps) {
  const c = useAccountCopy();
  const isValid = hasValidContact(form);
  // The button is disabled for an invalid entry or a running cooldown, but the keyboard's send key
  // is not, so the verification's `send` has to check both again. The promise is dropped because
  // the outcome arrives through the form.
  const send = () => void verification.send();
  // Only the two format errors mark the field itself; others, such as `rateLimited`, appear in the
  // notice alone. Without `as const`, `returnKeyType` would widen to a plain string.
  const field = {
    invalid: form.error === 'invalidEmail' || form.error === 'invalidPhone',
    onChangeText: verification.setEntry,
    onSubmitEditing: send,
    returnKeyType: 'send',
    value: form.entry,
  } as const;
  return (
    <>
      {form.kind === 'email' ? (
        <AppTextInput
          {...field}
          autoCapitalize="none"
          autoComplete="email"
          autoCorrect={false}
          keyboardType="email-address"
          label={c.newEmail}
          placeholder="name@example.com"
        />
      ) : (
        <PhoneInput
          {...field}
          countryCode={
            <CountryCodeButton
              code={form.countryCode}
              label={c.countryCode}
              onSelect={verification.setCountryCode}
            />
          }
          label={c.newPhone}
          placeholder="13800138000"
        />
      )}
      {form.error ? <Notice text={c[form.error]} tone="danger" /> : null}
      <Cooldown label={c.sendCode} until={form.cooldownUntil}>
        {({ label, isWaiting }) => (
          <AppButton
            disabled={!isValid || isWaiting}
            label={label}
            loading={form.busy === 'sending'}
            onPress={send}
          />
        )}
      </Cooldown>
    </>
  );
}
