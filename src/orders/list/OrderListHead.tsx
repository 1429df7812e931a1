import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { Icon } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { Chip } from '@/ui/controls/Chip';
import { createStyles } from '@/ui/createStyles';
import { Rail } from '@/ui/lists/Rail';
import { useTheme } from '@/ui/theme';

import { Caption } from '../common/Caption';
import { CountBadge } from '../common/CountBadge';
import { ORDER_LIST_TABS, type OrderListTab } from '../orderTypes';
import { listTextsOf, sortTextOf, TAB_TEXTS } from './listTexts';
import { OrderSearchBar } from './OrderSearchBar';
import type { OrderListState } from './useOrderList';

/** The fixed part above the orders: title, search field, tabs and sort order. */
export function OrderListHead({ list }: { list: OrderListState }) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const texts = listTextsOf(list.view);

  function badgeOf(tab: OrderListTab) {
    const count = list.counts?.[tab];
    if (!count) return null;
    const look = tab === list.tab ? 'onChosen' : 'plain';
    return <CountBadge count={count} look={tab === 'action_required' ? 'urgent' : look} />;
  }

  return (
    <View style={styles.head}>
      <View style={styles.intro}>
        <IconDisc
          icon={list.view === 'coach' ? 'clipboard-outline' : 'calendar-outline'}
          size={44}
        />
        <View style={styles.titles}>
          <SectionTitle subtitle={t(`${texts}.subtitle`)} title={t(`${texts}.title`)} />
        </View>
      </View>
      <OrderSearchBar list={list} />
      <Rail place={ORDER_LIST_TABS.indexOf(list.tab) / (ORDER_LIST_TABS.length - 1)}>
        <View role="tablist" style={styles.tabs}>
          {ORDER_LIST_TABS.map((tab) => (
            <Chip
              key={tab}
              active={tab === list.tab}
              label={t(`${texts}.${TAB_TEXTS[tab].label}`)}
              onPress={() => list.selectTab(tab)}
              role="tab"
              trailing={badgeOf(tab)}
            />
          ))}
        </View>
      </Rail>
      <View style={styles.sort}>
        <Icon color={colors.textSecondary} name="swap-vertical-outline" size={14} />
        <Caption>{t(sortTextOf(list.view, list.tab, list.items))}</Caption>
      </View>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  head: {
    gap: spacing.space2,
    paddingHorizontal: spacing.space4,
    paddingTop: spacing.space3,
    paddingBottom: spacing.space2,
  },
  intro: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  titles: { flex: 1 },
  tabs: { flexDirection: 'row', gap: spacing.space2 },
  sort: { flexDirection: 'row', alignItems: 'center', gap: spacing.space1 },
}));
