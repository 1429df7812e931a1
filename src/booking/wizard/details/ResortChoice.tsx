import { useState } from 'react';
import { View } from 'react-native';

import { dotted } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { ChoiceTile } from '@/ui/controls/ChoiceTile';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { cardSurface, useTheme } from '@/ui/theme';

import type { BookingResort } from '../../bookingTypes';
import { IconTextRow } from '../../IconTextRow';

interface ResortChoiceProps {
  resorts: readonly BookingResort[];
  selected: BookingResort | undefined;
  onSelect: (resortId: string) => void;
}

const metaOf = (resort: BookingResort | undefined) =>
  dotted(resort?.timezone, resort?.settlementCurrency);

/** Shows the selected resort, and opens a sheet with all resorts of the coach. */
export function ResortChoice({ resorts, selected, onSelect }: ResortChoiceProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const [choosing, setChoosing] = useState(false);
  const title = t('booking.chooseResortTitle');
  return (
    <>
      <AppPressable aria-expanded={choosing} onPress={() => setChoosing(true)} style={styles.card}>
        <IconTextRow
          body={metaOf(selected)}
          icon="trail-sign-outline"
          style={styles.grow}
          title={selected?.name ?? (resorts.length > 0 ? title : t('booking.resortPending'))}
        />
        <Icon color={colors.primary} name="chevron-down-circle" size={22} />
      </AppPressable>
      <BottomSheet
        closeButton
        closeLabel={t('booking.dismiss')}
        maxHeightShare={0.86}
        onClose={() => setChoosing(false)}
        title={title}
        visible={choosing}
      >
        <View aria-label={title} role="radiogroup" style={styles.resorts}>
          {resorts.map((resort) => (
            <ChoiceTile
              key={resort.id}
              checked={resort === selected}
              disabled={!resort.pricingConfirmed}
              onPress={() => {
                onSelect(resort.id);
                setChoosing(false);
              }}
              role="radio"
              ticked
            >
              <AppText color={resort === selected ? 'primary' : 'textPrimary'} variant="h3">
                {resort.name}
              </AppText>
              <AppText variant="caption">{metaOf(resort)}</AppText>
            </ChoiceTile>
          ))}
        </View>
      </BottomSheet>
    </>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  card: {
    ...cardSurface,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
    padding: spacing.space4,
  },
  grow: { flex: 1 },
  resorts: { gap: spacing.space2 },
}));
