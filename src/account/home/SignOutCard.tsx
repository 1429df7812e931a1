/*
 * Draws the sign-out entry as one pressable card and leaves the sign-out itself to `useSignOut`.
 * While that reports `busy`, the card shows a spinner and tells assistive technology about it.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useSignOut } from '@/session/useSignOut';
import { AppText } from '@/ui/content/AppText';
import { IconDisc } from '@/ui/content/IconDisc';
import { AppPressable } from '@/ui/controls/AppPressable';
import { phoneName } from '@/ui/controls/phoneName';
import { createStyles } from '@/ui/createStyles';
import { Spinner } from '@/ui/states/Spinner';
import { cardSurface, toneColors } from '@/ui/theme';

export function SignOutCard() {
  const { t } = useI18n();
  const { busy, signOut } = useSignOut();
  const styles = useStyles();
  // Title and subtitle are kept in variables because they serve both the visible text and
  // `phoneName`, which must not drift apart.
  const title = t('common.logout');
  const subtitle = t('navigation.account.logoutSubtitle');
  return (
    <AppPressable
      {...phoneName(title, subtitle)}
      aria-busy={busy}
      onPress={signOut}
      style={styles.card}
    >
      <IconDisc icon="log-out-outline" tone="danger" />
      <View style={styles.texts}>
        <AppText color="danger" variant="h3">
          {title}
        </AppText>
        <AppText color="textSecondary" variant="caption">
          {subtitle}
        </AppText>
      </View>
      {busy ? <Spinner /> : null}
    </AppPressable>
  );
}

/**
 * `cardSurface` has to come first, so that the layout and the red-toned border below override its
 * values.
 */
const useStyles = createStyles(({ spacing }) => ({
  card: {
    ...cardSurface,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    padding: spacing.space4,
    borderWidth: 1,
    borderColor: toneColors.danger.border,
  },
  texts: { flex: 1 },
}));
