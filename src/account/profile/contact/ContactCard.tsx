/*
 * Shows the profile's contacts as rows and opens the verification sheet for the row that was
 * pressed. One piece of state, the kind being changed, decides whether the sheet is mounted and
 * for which contact. The card does not alter the profile itself: a confirmed change goes up
 * through onChanged and returns as a new profile prop.
 */
import { memo, useState } from 'react';
import { View } from 'react-native';

import { type ContactKind, normalizeAccountPhone } from '@/accountApi/contacts';
import type { AccountProfile, AccountProfileChanges } from '@/accountApi/profileApi';
import { getPublicFacingAuthEmail } from '@/domain/accountEmail';
import { usePhoneAuthEnabled } from '@/session/usePhoneAuthEnabled';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { createStyles } from '@/ui/createStyles';
import { useToast } from '@/ui/overlays/ToastProvider';

import { IconNote } from '../../common/IconNote';
import { useAccountCopy } from '../../copy/accountCopy';
import { ContactRow } from './ContactRow';
import { ContactVerificationModal } from './ContactVerificationModal';

interface ContactCardProps {
  profile: AccountProfile;
  /**
   * The card is memoized, so it skips renders of its parent only while this function and the
   * profile keep their identity.
   */
  onChanged: (changes: AccountProfileChanges) => void;
}

/** The user's e-mail address and phone number, and the sheet for changing them. */
export const ContactCard = memo(function ContactCard({ profile, onChanged }: ContactCardProps) {
  const c = useAccountCopy();
  const styles = useStyles();
  const toast = useToast();
  // When phone sign-in is off, the phone row is absent, so changing can only become "email".
  const offersPhone = usePhoneAuthEnabled();
  // Undefined means that no sheet is open. The setter is handed straight to the rows, which call
  // it with their kind.
  const [changing, setChanging] = useState<ContactKind>();
  // Keyed by ContactKind so that the sheet can look up contacts[changing] and start from the same
  // value that the row displays.
  const contacts = {
    email: getPublicFacingAuthEmail(profile.email),
    phone: normalizeAccountPhone(profile.phone),
  };
  return (
    <Card>
      <SectionTitle
        icon="shield-checkmark-outline"
        subtitle={c.contactHint}
        title={c.contact}
        variant="h3"
      />
      <ContactRow
        kind="email"
        onPress={setChanging}
        value={contacts.email}
        verified={profile.emailVerified}
      />
      {offersPhone ? (
        <>
          <View style={styles.divider} />
          <ContactRow
            kind="phone"
            onPress={setChanging}
            value={contacts.phone}
            verified={profile.phoneVerified}
          />
        </>
      ) : null}
      <IconNote icon="lock-closed-outline" text={c.contactPrivate} />
      {changing ? (
        <ContactVerificationModal
          currentValue={contacts[changing]}
          kind={changing}
          onClose={() => setChanging(undefined)}
          onSuccess={(changes) => {
            onChanged(changes);
            // Unmounts the sheet, and its entered value and code go with it.
            setChanging(undefined);
            toast.show(c.contactUpdated, 'success');
          }}
        />
      ) : null}
    </Card>
  );
});

const useStyles = createStyles(({ colors }) => ({
  divider: { height: 1, backgroundColor: colors.border },
}));
