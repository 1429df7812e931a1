import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { Platform, View } from 'react-native';

import { HeaderRefreshButton } from '@/ui/lists/HeaderRefresh';

import { BackButton } from './BackButton';
import { BrandHeaderTitle } from './BrandHeaderTitle';
import { headerEnd } from './headerEdges';
import { NotificationBellButton } from './NotificationBellButton';

export const notificationHeaderRight = () => (
  <>
    <HeaderRefreshButton />
    <NotificationBellButton />
  </>
);

/** The header of every stack, with a back arrow without a title. */
export function standardHeader({
  navigation,
}: {
  navigation: { goBack: () => void };
}): NativeStackNavigationOptions {
  const options: NativeStackNavigationOptions = { headerBackButtonDisplayMode: 'minimal' };
  if (Platform.OS !== 'web') return options;
  // A phone labels its back arrow in the user's language, but the web implementation always uses
  // English.
  return {
    ...options,
    headerRight: () => (
      <View style={headerEnd}>
        <HeaderRefreshButton />
      </View>
    ),
    headerLeft: ({ canGoBack }) => (canGoBack ? <BackButton onPress={navigation.goBack} /> : null),
  };
}

/** The header of every stack's first screen. */
export const firstScreenHeader: NativeStackNavigationOptions = {
  headerBackVisible: false,
  headerTitle: () => <BrandHeaderTitle />,
  headerRight: notificationHeaderRight,
};
