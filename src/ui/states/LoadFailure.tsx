import { StyleSheet } from 'react-native';

import { AppScreen } from '../layout/AppScreen';
import { ErrorState, type ErrorStateProps } from './ErrorState';

/** The page that is shown when its content could not be loaded. */
export function LoadFailure(error: ErrorStateProps) {
  return (
    <AppScreen style={styles.page}>
      <ErrorState {...error} />
    </AppScreen>
  );
}

const styles = StyleSheet.create({ page: { justifyContent: 'center' } });
