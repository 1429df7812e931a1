import { SearchEntryFeatureScreen } from '@/discovery/entry/SearchEntryFeatureScreen';
import type { ScreenProps } from '@/navigation/routes';

export function SearchEntryScreen(props: ScreenProps<'SearchTab', 'SearchEntry'>) {
  return <SearchEntryFeatureScreen {...props} />;
}
