// The smallest possible app with the same libraries, for the start benchmark.
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { registerRootComponent } from 'expo';
import { Text } from 'react-native';

const Stack = createNativeStackNavigator();

function BareScreen() {
  return <Text>A bare app</Text>;
}

function BareApp() {
  return (
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen component={BareScreen} name="Bare" />
      </Stack.Navigator>
    </NavigationContainer>
  );
}

registerRootComponent(BareApp);
