import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import type { Tone } from '@/ui/theme';

import { SEVERITY_ICONS } from '../../common/severityIcons';
import { getOrderDisplayTone } from '../../orderDisplayTone';

export function StatusBand({ severity, label }: { severity: Tone; label: string }) {
  const styles = useStyles();
  const { bg, border, text } = getOrderDisplayTone(severity);
  return (
    <View style={[styles.band, { backgroundColor: bg, borderBottomColor: border }]}>
      <Icon color={text} name={SEVERITY_ICONS[severity]} size={15} />
      <AppText numberOfLines={1} style={[styles.label, { color: text }]} variant="caption">
        {label}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
    paddingHorizontal: spacing.space4,
    paddingVertical: spacing.space2,
    borderBottomWidth: 1,
  },
  label: { flex: 1, fontWeight: '700' },
}));
