import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppPressable } from '@/ui/AppPressable';
import { AppText } from '@/ui/AppText';
import { createStyles } from '@/ui/createStyles';
import { Icon } from '@/ui/Icon';
import { surfaceColors, useTheme } from '@/ui/theme';

import type { AuthForm } from './authForm';

const TABS = [
  { flow: 'email', icon: 'mail-outline', text: 'auth.loginByEmail' },
  { flow: 'phone', icon: 'call-outline', text: 'auth.loginByPhone' },
] as const;

interface FlowTabsProps {
  selected: AuthForm['flow'];
  onSelect: (flow: AuthForm['flow']) => void;
  disabled: boolean;
}

export function FlowTabs({ selected, onSelect, disabled }: FlowTabsProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View role="tablist" style={styles.tabs}>
      {TABS.map(({ flow, icon, text }) => {
        const isSelected = flow === selected;
        return (
          <AppPressable
            key={flow}
            aria-label={t(text)}
            aria-selected={isSelected}
            disabled={disabled}
            onPress={() => onSelect(flow)}
            role="tab"
            style={[styles.tab, isSelected && styles.selected]}
          >
            <Icon
              color={isSelected ? colors.textLink : colors.textSecondary}
              name={icon}
              size={18}
            />
            <AppText
              color={isSelected ? 'primary' : 'textSecondary'}
              style={styles.label}
              variant="small"
            >
              {t(text)}
            </AppText>
          </AppPressable>
        );
      })}
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, shadows, spacing }) => ({
  tabs: {
    flexDirection: 'row',
    padding: spacing.space1,
    borderRadius: radius.lg,
    backgroundColor: colors.pageBackground,
  },
  tab: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
    borderRadius: radius.md,
  },
  selected: { backgroundColor: surfaceColors.card, ...shadows.sm },
  label: { fontWeight: '600' },
}));
