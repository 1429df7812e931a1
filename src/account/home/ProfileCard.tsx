/*
 * Shows who is signed in, with a picture, a name and the fitting buttons, or invites a guest to
 * log in. The session decides between guest, learner and coach, while the loaded account only adds
 * the display name and the avatar. The card is therefore usable before the account has loaded and
 * when loading has failed.
 */
import { View } from 'react-native';

import { normalizeAccountPhone } from '@/accountApi/contacts';
import type { AccountBootstrap } from '@/accountApi/profileApi';
import { getPublicFacingAuthEmail } from '@/domain/accountEmail';
import { useI18n } from '@/i18n/I18nProvider';
import { redirectTo } from '@/navigation/redirectTo';
import { navigateToAuth } from '@/navigation/rootNavigation';
import { resolveWebAssetUrl } from '@/runtime/network/webUrls';
import { useAuth } from '@/session/AuthProvider';
import { AppText } from '@/ui/content/AppText';
import { Avatar } from '@/ui/content/Avatar';
import { Card } from '@/ui/content/Card';
import { Icon } from '@/ui/content/Icon';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

import { openFromHome } from './openFromHome';

/**
 * Handed to the login so that it knows the page from which the guest came.
 */
const BACK_HERE = redirectTo({ tab: 'AccountTab', screen: 'ProfileDashboard' });
/**
 * Shared by the avatar and the icon tile that replaces it, so the layout does not jump when the
 * picture arrives.
 */
const AVATAR_SIZE = 60;

/**
 * The captions are the last part of a key under `navigation.account`.
 */
const LOOKS = {
  guest: { icon: 'person-outline', caption: 'signedOutSubtitle' },
  coach: { icon: 'ribbon', caption: 'coachProfileSubtitle' },
  learner: { icon: 'person', caption: 'profileSubtitle' },
} as const;

export function ProfileCard({ account }: { account: AccountBootstrap['account'] | undefined }) {
  const { t } = useI18n();
  const { user, role } = useAuth();
  const { colors } = useTheme();
  const styles = useStyles();
  const isCoach = role === 'coach';
  // The user is checked before the role, so without a user the guest look applies whatever the
  // role says.
  const { icon, caption } = LOOKS[user ? (isCoach ? 'coach' : 'learner') : 'guest'];
  // Uses `||` rather than `??` so that an empty string also moves on to the next source. With a
  // display name of '' and a public e-mail address, the address is shown; if all three sources are
  // empty, the general profile title is.
  const name = user
    ? account?.displayName ||
      getPublicFacingAuthEmail(user.email) ||
      normalizeAccountPhone(user.phone) ||
      t('navigation.account.profile')
    : t('navigation.account.signedOutTitle');
  // A user's name is cut to one line because its length is unknown, but the guest title may wrap.
  // For a coach, editing the profile becomes the secondary button beside the one for the public
  // profile.
  return (
    <Card style={styles.card}>
      <View style={styles.identity}>
        {account?.avatarUrl ? (
          <Avatar size={AVATAR_SIZE} uri={resolveWebAssetUrl(account.avatarUrl)} />
        ) : (
          <View style={styles.tile}>
            <Icon color={colors.textOnPrimary} name={icon} size={28} />
          </View>
        )}
        <View style={styles.texts}>
          <AppText numberOfLines={user ? 1 : undefined} role="heading" variant="h2">
            {name}
          </AppText>
          <AppText color="textSecondary" variant="caption">
            {t(`navigation.account.${caption}`)}
          </AppText>
        </View>
      </View>
      <View style={styles.actions}>
        {isCoach ? (
          <AppButton
            icon="person-circle-outline"
            label={t('navigation.account.managePublicProfileCta')}
            onPress={() => openFromHome('coach_public_profile')}
            style={styles.action}
          />
        ) : null}
        {user ? (
          <AppButton
            icon="create-outline"
            label={t('navigation.account.editProfileCta')}
            onPress={() => openFromHome('edit_profile')}
            style={styles.action}
            variant={isCoach ? 'secondary' : 'primary'}
          />
        ) : (
          <AppButton
            icon="log-in-outline"
            label={t('common.loginOrRegister')}
            onPress={() => navigateToAuth(BACK_HERE)}
            style={styles.action}
          />
        )}
      </View>
    </Card>
  );
}

/**
 * `texts` takes the width left over by the picture, which gives a long name an edge to be cut at.
 * A single button fills the row, and two share it or wrap.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  card: { gap: spacing.space4 },
  identity: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  tile: {
    width: AVATAR_SIZE,
    height: AVATAR_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
    backgroundColor: colors.primary,
  },
  texts: { flex: 1 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  action: { flexGrow: 1, flexShrink: 1 },
}));
