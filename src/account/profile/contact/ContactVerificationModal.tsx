/*
 * Hosts both steps of changing a contact in a bottom sheet. It creates the ContactVerification
 * that owns the form, subscribes to its state and passes both to the step in view. The codeSent
 * flag selects that step and also the position of the rail: sending a code successfully moves the
 * sheet forward, and going back to the details returns it. The sheet leaves closing to its parent,
 * which it asks through onClose or, after a confirmed code, through onSuccess.
 */
import { useState } from 'react';
import { View } from 'react-native';

import type { ContactKind } from '@/accountApi/contacts';
import type { AccountProfileChanges } from '@/accountApi/profileApi';
import { useObservableState } from '@/runtime/ObservableState';
import { AppText } from '@/ui/content/AppText';
import { HeroPanel } from '@/ui/content/HeroPanel';
import { HeroText } from '@/ui/content/HeroText';
import { Icon } from '@/ui/content/Icon';
import { StatusPill } from '@/ui/content/StatusPill';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { useTheme, veilColors } from '@/ui/theme';

import { Eyebrow } from '../../common/Eyebrow';
import { IconNote } from '../../common/IconNote';
import { StepRail } from '../../common/StepRail';
import { useAccountCopy } from '../../copy/accountCopy';
import { CodeStep } from './CodeStep';
import { CONTACT_ICONS } from './contactIcons';
import { ContactVerification } from './ContactVerification';
import { NewContactStep } from './NewContactStep';

/**
 * Indexed by kind and then by whether a contact exists already. The literal types let the result
 * serve as a key of the copy.
 */
const TITLES = {
  email: { add: 'addEmailTitle', change: 'changeEmailTitle' },
  phone: { add: 'addPhoneTitle', change: 'changePhoneTitle' },
} as const;

interface ContactVerificationModalProps {
  kind: ContactKind;
  /**
   * Null if there is no contact yet. The sheet then uses the title for adding and leaves out the
   * panel with the current contact.
   */
  currentValue: string | null;
  onClose: () => void;
  /**
   * Gets only what the service reported as changed, not a whole profile. The parent has to merge
   * it and unmount the sheet.
   */
  onSuccess: (changes: AccountProfileChanges) => void;
}

/** The modal is open while it is mounted, so that its state is reset each time. */
export function ContactVerificationModal(props: ContactVerificationModalProps) {
  const { kind, currentValue, onClose, onSuccess } = props;
  const c = useAccountCopy();
  const { colors } = useTheme();
  const styles = useStyles();
  // The initializer runs once per mount, so the form survives every render. A later change of kind
  // or currentValue would not reach it, and the parent must mount a new sheet for another contact.
  const [verification] = useState(() => new ContactVerification(kind, currentValue));
  // Without this subscription, changes inside the verification object would not render, as the
  // object itself stays the same.
  const form = useObservableState(verification.state);
  // For a phone with currentValue null, this reads TITLES.phone.add, which is "addPhoneTitle", and
  // shows the copy's text under that key.
  const title = c[TITLES[kind][currentValue ? 'change' : 'add']];

  // An empty object is truthy, so a confirmation without data still counts as success. Undefined
  // means that the code was refused or not sent, and the sheet stays open with the error that the
  // form may hold.
  async function verify() {
    const changes = await verification.verify();
    if (changes) onSuccess(changes);
  }

  return (
    <BottomSheet
      aria-label={title}
      closeLabel={c.leave}
      maxHeightShare={0.94}
      onClose={onClose}
      visible
    >
      <HeroPanel>
        <View style={styles.row}>
          <View style={styles.disc}>
            <Icon color={colors.textOnPrimary} name={CONTACT_ICONS[kind]} size={24} />
          </View>
          <View style={styles.texts}>
            <Eyebrow text={c.contactEyebrow} />
            <HeroText role="heading" variant="h2">
              {title}
            </HeroText>
          </View>
          <IconButton
            color={colors.textOnPrimary}
            icon="close"
            label={c.close}
            onPress={onClose}
            style={styles.close}
          />
        </View>
      </HeroPanel>
      <StepRail
        active={form.codeSent ? 2 : 1}
        labels={[c.detailsStep, c.verifyStep]}
        name={form.codeSent ? c.verifyStep : c.detailsStep}
      />
      {currentValue ? (
        <View style={[styles.row, styles.current]}>
          <Icon color={colors.success} name="shield-checkmark" />
          <View style={styles.texts}>
            <View style={styles.row}>
              <AppText color="textSecondary" style={styles.texts} variant="caption">
                {c.currentContact}
              </AppText>
              <StatusPill label={c.verified} tone="success" />
            </View>
            <AppText numberOfLines={2} variant="h3">
              {currentValue}
            </AppText>
          </View>
        </View>
      ) : null}
      {form.codeSent ? (
        <CodeStep form={form} onVerify={() => void verify()} verification={verification} />
      ) : (
        <NewContactStep form={form} verification={verification} />
      )}
      <IconNote icon="lock-closed-outline" text={c.secureHint} />
    </BottomSheet>
  );
}

/**
 * The texts style fills the free width in two places: beside an icon, and for the caption, where
 * it pushes the pill to the end of the line.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  disc: { padding: spacing.space3, borderRadius: radius.full, backgroundColor: veilColors.onDark },
  texts: { flex: 1 },
  close: { marginHorizontal: -spacing.space2 },
  current: {
    padding: spacing.space3,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
  },
}));
