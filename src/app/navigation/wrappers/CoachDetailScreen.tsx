import { CoachDetailFeatureScreen } from '@/discovery/detail/CoachDetailFeatureScreen';
import type { ScreenProps } from '@/navigation/routes';

export function CoachDetailScreen({
  navigation,
  route,
}: ScreenProps<'SearchTab' | 'SavedTab', 'CoachDetail'>) {
  return <CoachDetailFeatureScreen key={route.params.id} navigation={navigation} route={route} />;
}
