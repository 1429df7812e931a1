import { type ReactNode, useEffect, useMemo } from 'react';
import { View } from 'react-native';
import type { ListRenderItem } from 'react-native';

import { redirectTo } from '@/navigation/redirectTo';
import { usePageLoad } from '@/navigation/usePageLoad';
import { useObservableState } from '@/runtime/ObservableState';
import { AuthGate } from '@/session/AuthGate';
import type { IconName } from '@/ui/content/Icon';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { RefreshableList } from '@/ui/lists/RefreshableList';
import { usePagedListGuard } from '@/ui/lists/usePageGuard';
import { useToast } from '@/ui/overlays/ToastProvider';
import { EmptyState } from '@/ui/states/EmptyState';
import { LoadFailure } from '@/ui/states/LoadFailure';
import { LoadingBlocks } from '@/ui/states/LoadingBlocks';
import { Skeleton } from '@/ui/states/Skeleton';
import { useTheme } from '@/ui/theme';

import { useAccountCopy } from '../copy/accountCopy';
import { type OverviewCalls, OverviewList } from './OverviewList';

export interface OverviewHeaderProps<Summary, Terms> {
  summary: Summary;
  terms: Terms | undefined;
  failed: { summary: boolean; terms: boolean; list: boolean } | undefined;
  reload: () => void;
}

interface OverviewPageProps<Summary, Terms, Item> {
  route: 'Points' | 'Invite';
  calls: OverviewCalls<Summary, Terms, Item>;
  title: string;
  subtitle?: string | undefined;
  heroHeight: number;
  renderHeader: (overview: OverviewHeaderProps<Summary, Terms>) => ReactNode;
  renderItem: ListRenderItem<Item>;
  empty: { icon: IconName; title: string; description: string };
}

/** A page with summary cards above a paged list. Guests have to sign in first. */
export function OverviewPage<Summary, Terms, Item extends { id: string }>(
  props: OverviewPageProps<Summary, Terms, Item>,
) {
  return (
    <AuthGate redirect={redirectTo({ tab: 'AccountTab', screen: props.route })}>
      <OwnOverview {...props} />
    </AuthGate>
  );
}

function OwnOverview<Summary, Terms, Item extends { id: string }>(
  props: OverviewPageProps<Summary, Terms, Item>,
) {
  const { route, calls, title, subtitle, heroHeight, renderHeader, renderItem, empty } = props;
  const c = useAccountCopy();
  const { show } = useToast();
  const { radius } = useTheme();
  const styles = useStyles();
  const list = useMemo(
    () => new OverviewList(calls, () => show(c.loadFailed, 'error')),
    [c, calls, show],
  );
  const { pages } = list;
  const { reload, listProps } = usePagedListGuard(pages);
  usePageLoad(`account:${route}`, pages.recover);
  useEffect(() => () => pages.close(), [pages]);
  const { summary, terms, failed } = useObservableState(list.overview);
  const { items, latest, run } = useObservableState(pages.state);

  if (!summary) {
    if (run) return <LoadingBlocks heights={[58, heroHeight, 180]} />;
    return <LoadFailure description={c.loadFailed} onRetry={reload} title={title} />;
  }
  return (
    <AppScreen padded={false} scroll={false}>
      <RefreshableList
        {...listProps}
        contentContainerStyle={styles.list}
        data={items}
        keyExtractor={({ id }) => id}
        // Until the list has loaded, it is unknown whether it is empty.
        ListEmptyComponent={latest ? <EmptyState {...empty} /> : null}
        ListFooterComponent={
          run === 'loadingMore' ? <Skeleton height={60} radius={radius.lg} /> : null
        }
        ListHeaderComponent={
          <View style={styles.header}>
            <SectionTitle subtitle={subtitle} title={title} variant="h1" />
            {renderHeader({ summary, terms, failed, reload })}
          </View>
        }
        onEndReachedThreshold={0.3}
        onRefresh={reload}
        refreshing={run === 'loading' || run === 'refreshing'}
        renderItem={renderItem}
      />
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  list: { padding: spacing.space4 },
  header: { gap: spacing.space4, marginBottom: spacing.space3 },
}));
