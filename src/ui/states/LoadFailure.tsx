import { StyleSheet } from 'react-native';

import { AppScreen } from '../layout/AppScreen';
import { ErrorState, type ErrorStateProps } from './ErrorState';

/** A page that could not be loaded. */
export function LoadFailure(error: ErrorStateProps) {
  return (
    <AppScreen style={styles.page}>
      <ErrorState {...error} />
    </AppScreen>
  );
}

const styles = StyleSheet.create({ page: { justifyContent: 'center' } });
