import { useCallback } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useRecord } from '@/navigation/useRecord';
import { DetailPill } from '@/ui/content/DetailPill';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { createStyles } from '@/ui/createStyles';
import { Rail } from '@/ui/lists/Rail';

import { DestinationCard } from './DestinationCard';
import {
  type AllDestinationStats,
  fetchAllDestinationStats,
  rankDestinations,
} from './destinations';

const NO_STATS: AllDestinationStats = {};

interface DestinationRailProps {
  /** Called with the keyword that finds the destination's coaches. */
  onChoose: (keyword: string) => void;
}

/** The most popular destinations, with the current number of coaches and prices. */
export function DestinationRail({ onChoose }: DestinationRailProps) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const load = useCallback(() => fetchAllDestinationStats(locale), [locale]);
  const { data, error } = useRecord('search:destinations', load, { once: true });
  const stats = data ?? error ?? NO_STATS;
  return (
    <View style={styles.block}>
      <SectionTitle
        subtitle={t('navigation.search.destinationsBody')}
        title={t('navigation.search.destinationsTitle')}
        trailing={
          <DetailPill
            icon="sparkles-outline"
            label={t('navigation.search.destinationLiveRank')}
            tone="strong"
          />
        }
      />
      <Rail>
        {rankDestinations(stats).map((destination, place) => (
          <DestinationCard
            key={destination.name}
            destination={destination}
            first={place === 0}
            onPress={() => onChoose(destination.name)}
            stats={stats[destination.name]}
          />
        ))}
      </Rail>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({ block: { gap: spacing.space2 } }));
