/*
 * Renders one invited friend with a picture or initial, a date and the state of the reward. The
 * row only displays its record and has no actions, so it is exposed to screen readers as a single
 * element.
 */
import { memo } from 'react';
import { View } from 'react-native';

import type { InviteRecord } from '@/accountApi/invitesApi';
import { useI18n } from '@/i18n/I18nProvider';
import { resolveWebAssetUrl } from '@/runtime/network/webUrls';
import { AppText } from '@/ui/content/AppText';
import { Avatar } from '@/ui/content/Avatar';
import { StatusPill } from '@/ui/content/StatusPill';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors } from '@/ui/theme';

import { dayText } from '../common/dates';
import { ListCard } from '../common/ListCard';
import { useAccountCopy } from '../copy/accountCopy';

const AVATAR_SIZE = 44;

/**
 * `memo` compares the `invite` object by reference. A changed record must arrive as a new object,
 * or the row keeps showing the old values.
 */
export const InviteRow = memo(function InviteRow({ invite }: { invite: InviteRecord }) {
  const { locale } = useI18n();
  const c = useAccountCopy();
  const styles = useStyles();
  // Destructuring takes the first whole character, so an emoji is not split in half as it would be
  // by index. '  ana' gives 'a', shown as 'A', and a blank name gives '?'.
  const [initial = '?'] = invite.friendName.trim();
  // The date of qualification replaces that of registration once it exists: registered on day 3
  // and qualified on day 10 shows day 10. Every status other than `rewarded` appears as pending.
  return (
    <ListCard accessible>
      {invite.friendAvatarUrl ? (
        <Avatar size={AVATAR_SIZE} uri={resolveWebAssetUrl(invite.friendAvatarUrl)} />
      ) : (
        <View aria-hidden style={styles.initial}>
          <AppText color="primary" variant="h3">
            {initial.toUpperCase()}
          </AppText>
        </View>
      )}
      <View style={styles.texts}>
        <AppText numberOfLines={1} variant="h3">
          {invite.friendName}
        </AppText>
        <View style={styles.standing}>
          <AppText color="textSecondary" variant="caption">
            {dayText(invite.qualifiedAt ?? invite.registeredAt, locale)}
          </AppText>
          {invite.status === 'rewarded' ? (
            <StatusPill icon="checkmark-circle" label={c.rewardReceived} tone="success" />
          ) : (
            <StatusPill icon="time-outline" label={c.qualificationPending} tone="warning" />
          )}
        </View>
      </View>
    </ListCard>
  );
});

/**
 * The initial's circle has the avatar's size, so names line up across rows with and without a
 * picture.
 */
const useStyles = createStyles(({ radius, spacing }) => ({
  initial: {
    width: AVATAR_SIZE,
    height: AVATAR_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
    backgroundColor: surfaceColors.selected,
  },
  texts: { flex: 1, gap: 2 },
  standing: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.space1,
  },
}));
