import { View } from 'react-native';

import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';

interface StepButtonsProps {
  back: { label: string; onPress: () => void } | undefined;
  label: string;
  busy: boolean;
  disabled?: boolean | undefined;
  onPress: () => void;
}

/** The button for the next step of a form, and a back button if there is a previous step. */
export function StepButtons({ back, label, busy, disabled = false, onPress }: StepButtonsProps) {
  const styles = useStyles();
  return (
    <View style={styles.buttons}>
      {back ? (
        <AppButton {...back} disabled={busy} style={styles.back} variant="secondary" />
      ) : null}
      <AppButton
        disabled={disabled}
        label={label}
        loading={busy}
        onPress={onPress}
        style={styles.on}
      />
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  buttons: { flexDirection: 'row', gap: spacing.space3 },
  back: { minWidth: 84 },
  on: { flex: 1 },
}));
