import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { ChoiceTile } from '@/ui/controls/ChoiceTile';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, tintColors } from '@/ui/theme';

import type { PaymentChannel } from '../../paymentTypes';

/** Brand colors, which are the same in every theme. */
const BRAND = { alipay: '#1677FF', visa: '#1A1F71', red: '#EB001B', yellow: '#F79E1B' };

interface PaymentChannelsProps {
  channels: readonly PaymentChannel[];
  selected: PaymentChannel;
  onSelect: (channel: PaymentChannel) => void;
}

export function PaymentChannels({ channels, selected, onSelect }: PaymentChannelsProps) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <View aria-label={t('booking.paymentMethod')} role="radiogroup" style={styles.channels}>
      {channels.map((channel) => (
        <ChoiceTile
          key={channel}
          checked={channel === selected}
          onPress={() => onSelect(channel)}
          role="radio"
          style={styles.channel}
          ticked
        >
          <PaymentBrandMark channel={channel} />
          <AppText
            color={channel === selected ? 'primary' : 'textPrimary'}
            numberOfLines={1}
            style={styles.label}
            variant="small"
          >
            {t(`booking.payment.${channel}`)}
          </AppText>
        </ChoiceTile>
      ))}
    </View>
  );
}

function PaymentBrandMark({ channel }: { channel: PaymentChannel }) {
  const styles = useStyles();
  if (channel === 'alipay') {
    return (
      <View aria-hidden style={[styles.mark, styles.alipay]}>
        <AppText allowFontScaling={false} style={styles.alipaySign} variant="h1">
          支
        </AppText>
      </View>
    );
  }
  return (
    <View aria-hidden style={[styles.mark, styles.cards]}>
      <AppText allowFontScaling={false} style={styles.visa} variant="caption">
        VISA
      </AppText>
      <View style={styles.divider} />
      <View style={styles.circle} />
      <View style={[styles.circle, styles.secondCircle]} />
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  channels: { flexDirection: 'row', gap: spacing.space2 },
  channel: { flex: 1, alignItems: 'center', gap: spacing.space2, paddingTop: spacing.space4 },
  label: { fontWeight: '600' },
  mark: {
    height: 42,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
  },
  alipay: { width: 58, backgroundColor: BRAND.alipay },
  alipaySign: { color: colors.textOnPrimary },
  cards: {
    width: 78,
    borderWidth: 1,
    borderColor: tintColors.marked,
    backgroundColor: surfaceColors.card,
  },
  visa: { color: BRAND.visa, fontStyle: 'italic', fontWeight: '800' },
  divider: { width: 1, height: 18, marginHorizontal: 4, backgroundColor: colors.border },
  circle: { width: 15, height: 15, borderRadius: radius.full, backgroundColor: BRAND.red },
  secondCircle: { marginLeft: -6, backgroundColor: BRAND.yellow, opacity: 0.9 },
}));
