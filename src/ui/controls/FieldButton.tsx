import { View } from 'react-native';

import { AppText } from '../content/AppText';
import { Icon, type IconName } from '../content/Icon';
import { IconDisc } from '../content/IconDisc';
import { createStyles } from '../createStyles';
import { useTheme } from '../theme';
import { AppPressable } from './AppPressable';

interface FieldButtonProps {
  icon: IconName;
  label: string;
  value: string;
  onPress: () => void;
}

/** A form field whose value is chosen on a sheet. */
export function FieldButton({ icon, label, value, onPress }: FieldButtonProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable onPress={onPress} style={styles.field}>
      <IconDisc icon={icon} />
      <View style={styles.texts}>
        <AppText color="textSecondary" variant="caption">
          {label}
        </AppText>
        <AppText variant="h3">{value}</AppText>
      </View>
      <Icon color={colors.textSecondary} name="chevron-up-outline" size={18} />
    </AppPressable>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  field: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: spacing.space3,
    paddingVertical: spacing.space1,
  },
  texts: { flex: 1 },
}));
