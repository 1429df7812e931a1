/*
 * Renders the second step of a contact change, in which the user enters the code that was sent. It
 * holds no state of its own: it draws the form it is given, and input goes back through the
 * methods of the verification object, whose changes return as a new form. Verifying is left to the
 * parent through onVerify, because success also has to close the sheet, while going back and
 * resending are called directly.
 */
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';

import { CodeField } from '../../common/CodeField';
import { CODE_LENGTH } from '../../common/oneTimeCode';
import { useAccountCopy } from '../../copy/accountCopy';
import { type ContactVerification, type ContactForm, enteredContact } from './ContactVerification';
import { Cooldown } from './Cooldown';

interface CodeStepProps {
  verification: ContactVerification;
  form: ContactForm;
  /**
   * Runs from the button and from submitting the field. Only the button is disabled for a code of
   * the wrong length, so the length check in ContactVerification.verify is still needed.
   */
  onVerify: () => void;
}

/**
 * Cooldown is keyed by cooldownUntil, so each newly sent code mounts a fresh countdown instead of
 * continuing the old one.
 */
export function CodeStep({ verification, form, onVerify }: CodeStepProps) {
  const c = useAccountCopy();
  const styles = useStyles();
  // Sending and verifying are told apart so that the spinner appears on the button that was
  // pressed.
  const isVerifying = form.busy === 'verifying';
  return (
    <>
      <View style={styles.destination}>
        <View style={styles.texts}>
          <AppText color="textSecondary" variant="caption">
            {c.destination}
          </AppText>
          <AppText numberOfLines={2} variant="h3">
            {enteredContact(form)}
          </AppText>
        </View>
        <AppButton
          icon="pencil"
          label={c.editDestination}
          onPress={verification.backToDetails}
          size="sm"
          variant="secondary"
        />
      </View>
      <Notice icon="paper-plane" text={form.kind === 'email' ? c.codeSentEmail : c.codeSentPhone} />
      <CodeField
        editable={!isVerifying}
        hint={c.codeHint}
        invalid={form.error !== undefined}
        label={c.verificationCode}
        onChangeText={verification.setCode}
        onSubmitEditing={onVerify}
        value={form.code}
      />
      {form.error ? <Notice text={c[form.error]} tone="danger" /> : null}
      <AppButton
        disabled={form.code.length !== CODE_LENGTH}
        label={isVerifying ? c.saving : c.verifyAndSave}
        loading={isVerifying}
        onPress={onVerify}
      />
      <Cooldown key={form.cooldownUntil} label={c.resendCode} until={form.cooldownUntil}>
        {({ label, isWaiting }) => (
          <AppButton
            disabled={isWaiting}
            icon="refresh"
            label={label}
            loading={form.busy === 'sending'}
            onPress={() => void verification.send()}
            size="sm"
            style={styles.resend}
            variant="secondary"
          />
        )}
      </Cooldown>
    </>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  destination: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  texts: { flex: 1 },
  resend: { borderWidth: 0 },
}));
