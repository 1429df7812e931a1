import { SearchEntryFeatureScreen } from '@/navigation/notYetBuilt';
import type { ScreenProps } from '@/navigation/routes';

export function SearchEntryScreen(props: ScreenProps<'SearchTab', 'SearchEntry'>) {
  return <SearchEntryFeatureScreen {...props} />;
}
