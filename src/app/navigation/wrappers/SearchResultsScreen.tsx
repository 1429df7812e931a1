import { SearchResultsFeatureScreen } from '@/navigation/notYetBuilt';
import type { ScreenProps } from '@/navigation/routes';

export function SearchResultsScreen(props: ScreenProps<'SearchTab', 'SearchResults'>) {
  return <SearchResultsFeatureScreen {...props} />;
}
