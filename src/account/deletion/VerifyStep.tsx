/*
 * Takes the one-time code and carries out the deletion after a last question. The code lives in
 * the deletion state, so typing goes through `setOtp` and comes back as `state.otp`. A press on
 * the delete button asks for confirmation, sends the request, signs out and then clears the stored
 * data, strictly in that order. If the user declines or the request does not succeed, the later
 * steps are skipped and the session stays as it is.
 */
import { View } from 'react-native';

import type { AccountDeletionContact } from '@/accountApi/contacts';
import { forgetUser } from '@/runtime/storage/forgetUser';
import { useOneAtATime } from '@/runtime/useOneAtATime';
import { useAuth } from '@/session/AuthProvider';
import { Card } from '@/ui/content/Card';
import { HeroPanel } from '@/ui/content/HeroPanel';
import { HeroText } from '@/ui/content/HeroText';
import { Icon } from '@/ui/content/Icon';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { useDialog } from '@/ui/overlays/DialogProvider';
import { Notice } from '@/ui/states/Notice';
import { useTheme } from '@/ui/theme';

import { CodeField } from '../common/CodeField';
import { Eyebrow } from '../common/Eyebrow';
import { CODE_LENGTH } from '../common/oneTimeCode';
import { StepRail } from '../common/StepRail';
import type { AccountDeletion, DeletionState } from './AccountDeletion';
import { useAccountDeletionCopy } from './copy/accountDeletionCopy';
import { InfoCard } from './InfoCard';
import { maskContact } from './maskContact';

interface VerifyStepProps {
  deletion: AccountDeletion;
  state: DeletionState;
  /**
   * Unlike in the review step, the contact can't be null here. The same contact is used for
   * resending the code and for the deletion request, so the code and the request stay matched.
   */
  contact: AccountDeletionContact;
}

export function VerifyStep({ deletion, state, contact }: VerifyStepProps) {
  const c = useAccountDeletionCopy();
  const { colors } = useTheme();
  const styles = useStyles();
  const { user, signOut } = useAuth();
  const { ask } = useDialog();
  // Wraps the whole of `confirmDelete`, including the wait for the dialog, and not just the
  // request that `state.deleting` reports on.
  const once = useOneAtATime();

  async function confirmDelete() {
    const confirmed = await ask({
      title: c.confirmTitle,
      message: c.confirmBody,
      cancelLabel: c.cancel,
      actions: [{ label: c.confirm, value: 'delete', style: 'destructive' }],
    });
    // `user` is the value captured by the render in which the button was pressed. That is why
    // `user.id` can still be used below, after the sign-out has changed the session.
    if (!confirmed || !user) return;
    // A false result means that the account was not deleted, so the user must stay signed in and
    // keep the local data.
    if (!(await deletion.performDelete(user.id, contact))) return;
    // The account is already gone at this point. A failed sign-out is ignored because a rejection
    // here would skip the clean-up that follows.
    await signOut().catch(() => undefined);
    // Delete the data again, because screens may have stored drafts when they were unmounted.
    await forgetUser(user.id);
  }

  // The delete button needs exactly `CODE_LENGTH` characters; one more or one less disables it.
  // Only `otpError` marks the field as invalid, while other errors appear just in the notice.
  return (
    <>
      <StepRail active={2} name={c.verifyTitle} />
      <HeroPanel>
        <View style={styles.head}>
          <View style={styles.shield}>
            <Icon color={colors.textOnPrimary} name="shield-checkmark" size={28} />
          </View>
          <Eyebrow text={c.verifyEyebrow} />
          <HeroText role="heading" style={styles.centred} variant="h1">
            {c.verifyTitle}
          </HeroText>
          <HeroText style={styles.centred} variant="small">
            {c.verifyBody}
          </HeroText>
          <HeroText style={styles.centred} variant="h3">
            {maskContact(contact.value)}
          </HeroText>
        </View>
      </HeroPanel>
      <Card style={styles.code}>
        <CodeField
          aria-label={c.code}
          invalid={state.error === 'otpError'}
          onChangeText={deletion.setOtp}
          style={styles.field}
          value={state.otp}
        />
        <AppButton
          label={c.resend}
          loading={state.sendingCode}
          onPress={() => void deletion.sendCode(contact)}
          size="sm"
          style={styles.resend}
          variant="secondary"
        />
      </Card>
      <InfoCard body={c.finalBody} icon="flash-outline" title={c.finalNotice} tone="danger" />
      {state.error ? <Notice text={c[state.error]} tone="danger" /> : null}
      <AppButton
        disabled={state.otp.length !== CODE_LENGTH}
        label={state.deleting ? c.deleting : c.delete}
        loading={state.deleting}
        onPress={() => void once.run(confirmDelete)}
        variant="danger"
      />
    </>
  );
}

/**
 * The code field asks for 190 points and grows into free space. In a row 300 wide, a resend button
 * of 120 no longer fits beside it (190 + 120 = 310), so it wraps below.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  head: { alignItems: 'center', gap: spacing.space1 },
  shield: {
    marginBottom: spacing.space2,
    padding: spacing.space3,
    borderRadius: radius.lg,
    backgroundColor: colors.primary,
    transform: [{ rotate: '-4deg' }],
  },
  centred: { maxWidth: '100%', textAlign: 'center' },
  code: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center' },
  field: { flexGrow: 1, flexBasis: 190, minWidth: 190 },
  resend: { paddingHorizontal: 0, borderWidth: 0 },
}));
