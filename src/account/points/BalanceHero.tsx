import { View } from 'react-native';

import type { PointsRules, PointsSummary } from '@/accountApi/pointsApi';
import { formatNumber } from '@/domain/formatters';
import { dotted } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { HeroPanel } from '@/ui/content/HeroPanel';
import { HeroText } from '@/ui/content/HeroText';
import { Icon, type IconName } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { useTheme, veilColors } from '@/ui/theme';

import { dayText } from '../common/dates';
import { useAccountCopy } from '../copy/accountCopy';

interface BalanceHeroProps {
  summary: PointsSummary;
  rules: PointsRules | undefined;
}

export function BalanceHero({ summary, rules }: BalanceHeroProps) {
  const { locale } = useI18n();
  const c = useAccountCopy();
  const { colors } = useTheme();
  const styles = useStyles();
  const { available, expiring, earliestExpiry } = summary;
  const yen = rules && formatNumber(Math.round(available * rules.pointsPerUnitJpy), locale);
  const expiry = [
    `${formatNumber(expiring, locale)} ${c.expiring}`,
    dayText(earliestExpiry, locale),
  ];
  return (
    <HeroPanel>
      <View style={styles.balance}>
        <HeroLine icon="diamond-outline" text={c.available} />
        <HeroText style={styles.figure} variant="h1">
          {formatNumber(available, locale)} <HeroText quiet>{c.points}</HeroText>
        </HeroText>
        {yen ? (
          <HeroLine
            icon="ticket-outline"
            text={`${c.balanceEquivalent} ${yen} · ${c.checkoutCap}`}
          />
        ) : null}
      </View>
      <View style={styles.pill}>
        {expiring === 0 ? (
          <HeroLine icon="checkmark-circle-outline" text={c.noExpiry} />
        ) : (
          <HeroLine color={colors.accent} icon="time-outline" text={dotted(...expiry)} />
        )}
      </View>
    </HeroPanel>
  );
}

function HeroLine({ icon, color, text }: { icon: IconName; color?: string; text: string }) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.line}>
      <Icon color={color ?? colors.textOnPrimary} name={icon} size={16} />
      <HeroText style={styles.lineText} variant="caption">
        {text}
      </HeroText>
    </View>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  balance: { gap: spacing.space1 },
  figure: { fontSize: 40, lineHeight: 50, fontVariant: ['tabular-nums'] },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  lineText: { flexShrink: 1 },
  pill: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space2,
    borderRadius: radius.lg,
    backgroundColor: veilColors.onDark,
  },
}));
