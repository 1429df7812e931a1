/*
 * Puts the gallery pages into one refreshable list, with the language buttons as its header and
 * the paging state as its footer. Each list item is a component, which `renderItem` renders inside
 * a spaced view. Refreshing and paging are only simulated with a timer, so the gallery shows their
 * states without a server. The two have separate states, and a refresh does not reset the footer.
 */
import { type ComponentType, useCallback, useState } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { SUPPORTED_LOCALES } from '@/i18n/locales';

import { AppButton } from '../controls/AppButton';
import { createStyles } from '../createStyles';
import { AppScreen } from '../layout/AppScreen';
import { RefreshableList } from '../lists/RefreshableList';
import { usePageGuard } from '../lists/usePageGuard';
import { ErrorState } from '../states/ErrorState';
import { Spinner } from '../states/Spinner';
import { BlockGallery } from './BlockGallery';
import { ControlGallery } from './ControlGallery';
import { OverlayGallery } from './OverlayGallery';
import { StateGallery } from './StateGallery';
import { TextGallery } from './TextGallery';

/**
 * The order here is the order on the screen. The list never changes while the app runs, which is
 * why the index is good enough as a key.
 */
const PAGES: ComponentType[] = [
  TextGallery,
  ControlGallery,
  BlockGallery,
  OverlayGallery,
  StateGallery,
];

/**
 * Resolves after 800 milliseconds, long enough for the loading states to be seen. It never
 * rejects, so the callers need no error handling around it.
 */
const pause = () => new Promise((resolve) => setTimeout(resolve, 800));

/**
 * Declared outside `GalleryScreen` so that the list header keeps the same component type. A
 * component created during rendering would be a new type each time, and React would mount it
 * afresh.
 */
function Languages() {
  const { locale, setLocale } = useI18n();
  const styles = useStyles();
  return (
    <View style={styles.languages}>
      {SUPPORTED_LOCALES.map((choice) => (
        <AppButton
          key={choice}
          label={choice}
          onPress={() => setLocale(choice)}
          size="sm"
          variant={choice === locale ? 'primary' : 'secondary'}
        />
      ))}
    </View>
  );
}

/** Shows every component in each of its states, for developers. */
export function GalleryScreen() {
  const styles = useStyles();
  const [refreshing, setRefreshing] = useState(false);
  // Goes from `idle`, which shows no footer, to `loading` and then `failed`. It never returns to
  // `idle` while the screen stays mounted.
  const [nextPage, setNextPage] = useState<'idle' | 'loading' | 'failed'>('idle');

  // The next page always fails to load, to show the loading and the failed state.
  const pages = usePageGuard(
    useCallback(async () => {
      // Set before the wait, so that the spinner replaces an earlier error as soon as a retry runs
      // this function.
      setNextPage('loading');
      await pause();
      setNextPage('failed');
      return false;
    }, []),
  );
  // Reloads no data. It only keeps the refresh indicator on for the length of the pause.
  const refresh = async () => {
    setRefreshing(true);
    await pause();
    setRefreshing(false);
  };

  // The list scrolls by itself, so `AppScreen` must not wrap it in a scroll view of its own. The
  // padding is set on the list's content instead, where it scrolls along with the items.
  return (
    <AppScreen padded={false} scroll={false}>
      <RefreshableList
        {...pages.listProps}
        ListFooterComponent={
          <>
            {nextPage === 'loading' && <Spinner />}
            {nextPage === 'failed' && <ErrorState onRetry={pages.retry} />}
          </>
        }
        ListHeaderComponent={Languages}
        contentContainerStyle={styles.content}
        data={PAGES}
        initialNumToRender={PAGES.length}
        keyExtractor={(_page, index) => String(index)}
        onRefresh={() => void refresh()}
        refreshing={refreshing}
        renderItem={({ item: Page }) => (
          <View style={styles.page}>
            <Page />
          </View>
        )}
      />
    </AppScreen>
  );
}

/**
 * `content` spaces the pages and `page` spaces the sections within one. The second gap works
 * because the pages return fragments.
 */
const useStyles = createStyles(({ spacing }) => ({
  content: { padding: spacing.space4, gap: spacing.space4 },
  page: { gap: spacing.space4 },
  languages: { flexDirection: 'row', gap: spacing.space2 },
}));
