/*
 * Shows an error with a way to retry, centered on a screen of its own.
 */
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { ErrorState } from '@/ui/states/ErrorState';

interface LoadFailureProps {
  /**
   * If omitted, `ErrorState` receives undefined and no specific reason is passed on.
   */
  description?: string | undefined;
  onRetry: () => void;
}

/** A page that could not be loaded. */
export function LoadFailure({ description, onRetry }: LoadFailureProps) {
  const styles = useStyles();
  return (
    <AppScreen style={styles.page}>
      <ErrorState description={description} onRetry={onRetry} />
    </AppScreen>
  );
}

const useStyles = createStyles(() => ({ page: { justifyContent: 'center' } }));
