import { openTabPage } from '@/navigation/rootNavigation';

export const findCoach = () => openTabPage({ tab: 'SearchTab', screen: 'SearchEntry' });

export const openCoach = (id: string) =>
  openTabPage({ tab: 'SearchTab', screen: 'CoachDetail', params: { id } });
