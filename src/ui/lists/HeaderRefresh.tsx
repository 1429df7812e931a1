import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffect, useLayoutEffect, useRef } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { ObservableState, useObservableState } from '@/runtime/ObservableState';

import { Icon } from '../content/Icon';
import { AppPressable, TOUCH_TARGET } from '../controls/AppPressable';
import { createStyles } from '../createStyles';
import { Spinner } from '../states/Spinner';

interface Refresh {
  refreshing: boolean;
  onRefresh: () => void;
}

/** What the open pages can refresh, by the key of their route. */
const offers = new ObservableState<Partial<Record<string, Refresh>>>({});

/** A page and its header have the same key. */
const usePageKey = () => useContext(NavigationRouteContext)?.key ?? '';

/** Stands in a browser's page for what a phone's user would pull down. */
export function HeaderRefresh({ refreshing, onRefresh }: Refresh) {
  const page = usePageKey();
  const latest = useRef(onRefresh);
  useLayoutEffect(() => {
    latest.current = onRefresh;
  });
  useEffect(() => {
    offers.change({ [page]: { refreshing, onRefresh: () => latest.current() } });
  }, [page, refreshing]);
  useEffect(() => () => offers.change({ [page]: undefined }), [page]);
  return null;
}

/** The button for it, in the page's header. */
export function HeaderRefreshButton() {
  const { t } = useI18n();
  const styles = useStyles();
  const refresh = useObservableState(offers)[usePageKey()];
  if (!refresh) return null;
  const { refreshing, onRefresh } = refresh;
  return (
    <AppPressable
      aria-busy={refreshing}
      aria-label={t('common.refresh')}
      onPress={refreshing ? undefined : onRefresh}
      style={styles.button}
    >
      {refreshing ? <Spinner /> : <Icon name="refresh-outline" size={22} />}
    </AppPressable>
  );
}

const useStyles = createStyles(({ radius }) => ({
  button: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
  },
}));
