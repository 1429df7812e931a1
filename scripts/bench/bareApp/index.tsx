// The least that an app of the same toolkit can be, for the start benchmark: one navigator, one text.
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
