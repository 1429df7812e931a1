import { type ReactElement, useEffect, useRef } from 'react';
import { type FlatList, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { RefreshableList } from '@/ui/lists/RefreshableList';
import { usePageGuard } from '@/ui/lists/usePageGuard';
import { ErrorState } from '@/ui/states/ErrorState';
import { Notice } from '@/ui/states/Notice';
import { Spinner } from '@/ui/states/Spinner';

import { Caption } from '../common/Caption';
import { useOrderCopy } from '../orderCopy';
import type { OrderListItem } from '../orderTypes';
import { listTextsOf } from './listTexts';
import { OrderListHead } from './OrderListHead';
import { OrderSkeletons } from './OrderSkeletons';
import type { OrderListState } from './useOrderList';

interface OrderListProps {
  list: OrderListState;
  renderOrder: (order: OrderListItem) => ReactElement;
  /** Shown when the list has loaded and is empty. */
  empty: ReactElement;
}

/** The list of orders, used for both learners and coaches. */
export function OrderList({ list, renderOrder, empty }: OrderListProps) {
  const { t } = useI18n();
  const { err } = useOrderCopy();
  const styles = useStyles();
  const rows = useRef<FlatList<OrderListItem>>(null);
  const { items, error, loadMore } = list;
  const pages = usePageGuard(loadMore);
  // An error in loading a page is no longer relevant once the orders change.
  useEffect(() => pages.reset(), [pages, items]);
  const texts = listTextsOf(list.view);

  function beginAgain() {
    rows.current?.scrollToOffset({ offset: 0, animated: false });
    list.reload();
  }

  function withoutOrders() {
    if (list.loading) return <OrderSkeletons />;
    return error ? <ErrorState description={err(error)} onRetry={list.reload} /> : empty;
  }

  return (
    <AppScreen padded={false} scroll={false}>
      <OrderListHead list={list} />
      {/* Shown above the list, because the failed page is usually far down. */}
      {error && items.length > 0 ? (
        <AppPressable
          aria-label={`${t(`${texts}.retryLoad`)}. ${t(`${texts}.refreshFailed`)}`}
          onPress={beginAgain}
          style={styles.banner}
        >
          <Notice icon="cloud-offline-outline" text={t(`${texts}.refreshFailed`)} tone="danger" />
        </AppPressable>
      ) : null}
      <RefreshableList
        {...pages.listProps}
        ref={rows}
        ListEmptyComponent={withoutOrders()}
        ListFooterComponent={
          list.loadingMore ? (
            <View style={styles.footer}>
              <Spinner label={t('orders.list.loadingMore')} />
              <Caption aria-hidden>{t('orders.list.loadingMore')}</Caption>
            </View>
          ) : null
        }
        contentContainerStyle={styles.content}
        data={items}
        initialNumToRender={4}
        keyExtractor={({ id }) => id}
        keyboardShouldPersistTaps="handled"
        maxToRenderPerBatch={4}
        onEndReachedThreshold={0.4}
        onRefresh={list.pull}
        refreshing={list.pulled}
        removeClippedSubviews
        renderItem={({ item }) => renderOrder(item)}
        testID="orders-list"
        updateCellsBatchingPeriod={80}
        windowSize={5}
      />
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  banner: { marginHorizontal: spacing.space4, marginBottom: spacing.space2 },
  content: {
    gap: spacing.space3,
    paddingHorizontal: spacing.space4,
    paddingTop: spacing.space1,
    paddingBottom: spacing.space4,
  },
  footer: { flexDirection: 'row', justifyContent: 'center', gap: spacing.space2 },
}));
