import { SearchResultsFeatureScreen } from '@/discovery/results/SearchResultsFeatureScreen';
import type { ScreenProps } from '@/navigation/routes';

export function SearchResultsScreen(props: ScreenProps<'SearchTab', 'SearchResults'>) {
  return <SearchResultsFeatureScreen {...props} />;
}
