/*
 * Presents the invitation offer: the rewards for both sides, the user's code and a button that
 * shares the link. The summary and the link arrive as separate props, so the rewards and the code
 * can be shown while there is no link yet. Pressing the button runs `share` through a
 * one-at-a-time runner, and a failure ends in a toast.
 */
import { View } from 'react-native';

import type { InviteSummary } from '@/accountApi/invitesApi';
import { formatNumber } from '@/domain/formatters';
import { NO_VALUE } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { useOneAtATime } from '@/runtime/useOneAtATime';
import { HeroPanel } from '@/ui/content/HeroPanel';
import { HeroText } from '@/ui/content/HeroText';
import { Icon } from '@/ui/content/Icon';
import { HeroButton } from '@/ui/controls/HeroButton';
import { createStyles } from '@/ui/createStyles';
import { useToast } from '@/ui/overlays/ToastProvider';
import { useShareLink } from '@/ui/overlays/useShareLink';
import { useTheme, veilColors } from '@/ui/theme';

import { useAccountCopy } from '../copy/accountCopy';

interface InviteHeroProps {
  summary: InviteSummary;
  /**
   * Null and undefined are treated alike: the button is disabled and `share` does nothing.
   */
  shareUrl: string | null | undefined;
}

export function InviteHero({ summary, shareUrl }: InviteHeroProps) {
  const c = useAccountCopy();
  const { colors } = useTheme();
  const styles = useStyles();
  const toast = useToast();
  const shareLink = useShareLink();
  // Meant to keep a second press from starting another share while the first is still open.
  const sharing = useOneAtATime();

  async function share() {
    if (!shareUrl) return;
    // Tracked before the share sheet is requested, so the event also counts attempts that fail or
    // are given up.
    trackMobileEvent('invite_share_opened');
    const link = { title: c.share, message: `${c.inviteHero}\n${shareUrl}`, url: shareUrl };
    // Turning the rejection into a toast also lets `share` resolve, which matters because the
    // press handler discards the promise.
    await shareLink(link).catch(() => toast.show(c.loadFailed, 'error'));
  }

  // The code row is one accessible element, so a screen reader reads the label together with the
  // code. Without a code, `NO_VALUE` takes its place and the row remains.
  return (
    <HeroPanel>
      <View style={styles.head}>
        <View style={styles.gift}>
          <Icon color={colors.primaryDark} name="gift" size={28} />
        </View>
        <HeroText role="heading" style={styles.centred} variant="h1">
          {c.inviteHero}
        </HeroText>
        <HeroText quiet style={styles.centred} variant="small">
          {c.inviteSubtitle}
        </HeroText>
      </View>
      <View style={styles.rewards}>
        <RewardCell label={c.youGet} value={summary.rewards.inviter} />
        <View style={styles.divider} />
        <RewardCell label={c.friendGets} value={summary.rewards.invitee} />
      </View>
      <HeroButton
        disabled={!shareUrl}
        icon="paper-plane"
        label={c.share}
        onPress={() => void sharing.run(share)}
      />
      <View accessible style={styles.codeRow}>
        <HeroText quiet variant="caption">
          {c.inviteCode}
        </HeroText>
        <HeroText style={styles.code} variant="h3">
          {summary.inviteCode ?? NO_VALUE}
        </HeroText>
      </View>
    </HeroPanel>
  );
}

/**
 * Shows one side's reward. The unit is nested inside the number's text so that both flow as one
 * line, and `accessible` joins them with the label for screen readers.
 */
function RewardCell({ label, value }: { label: string; value: number }) {
  const { locale } = useI18n();
  const c = useAccountCopy();
  const styles = useStyles();
  return (
    <View accessible style={styles.reward}>
      <HeroText style={styles.centred} variant="caption">
        {label}
      </HeroText>
      <HeroText style={styles.centred} variant="h2">
        {formatNumber(value, locale)} <HeroText variant="caption">{c.points}</HeroText>
      </HeroText>
    </View>
  );
}

/**
 * The divider has a width but no height, because the row stretches it to the height of the cells.
 * `flex: 1` gives both rewards the same width.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  head: { alignItems: 'center', gap: spacing.space2 },
  gift: { padding: spacing.space3, borderRadius: radius.full, backgroundColor: colors.accent },
  centred: { textAlign: 'center' },
  rewards: {
    flexDirection: 'row',
    paddingVertical: spacing.space3,
    borderRadius: radius.lg,
    backgroundColor: veilColors.onDark,
  },
  reward: { flex: 1, paddingHorizontal: spacing.space1 },
  divider: { width: 1, backgroundColor: veilColors.onDark },
  codeRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: spacing.space2,
  },
  code: { letterSpacing: 1.5 },
}));
