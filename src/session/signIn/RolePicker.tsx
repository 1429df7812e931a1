import { Keyboard, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { ChoiceTile } from '@/ui/controls/ChoiceTile';
import { createStyles } from '@/ui/createStyles';
import { useTextRoom } from '@/ui/layout/useTextRoom';
import { useTheme } from '@/ui/theme';

import type { RegistrationRole } from './model/authForm';

const ROLES = [
  {
    role: 'student_parent',
    icon: 'people-outline',
    name: 'auth.roleStudentParent',
    description: 'auth.roleStudentDesc',
  },
  {
    role: 'coach',
    icon: 'ribbon-outline',
    name: 'auth.roleCoach',
    description: 'auth.roleCoachDesc',
  },
] as const;

interface RolePickerProps {
  role: RegistrationRole | null;
  onChange: (role: RegistrationRole) => void;
  disabled: boolean;
}

export function RolePicker({ role: chosen, onChange, disabled }: RolePickerProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const room = useTextRoom(136);
  return (
    <View aria-label={t('auth.chooseRoleTitle')} role="radiogroup" style={styles.cards}>
      {ROLES.map(({ role, icon, name, description }) => {
        const isChosen = role === chosen;
        return (
          <ChoiceTile
            key={role}
            aria-label={t(name)}
            checked={isChosen}
            disabled={disabled}
            onPress={() => {
              Keyboard.dismiss();
              onChange(role);
            }}
            role="radio"
            style={[styles.card, room]}
          >
            <Icon color={isChosen ? colors.textLink : colors.textSecondary} name={icon} size={24} />
            <AppText color={isChosen ? 'primary' : 'textPrimary'} variant="h3">
              {t(name)}
            </AppText>
            <AppText color="textSecondary" variant="caption">
              {t(description)}
            </AppText>
          </ChoiceTile>
        );
      })}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space3 },
  card: {
    justifyContent: 'flex-start',
    gap: spacing.space1,
    paddingVertical: spacing.space3,
  },
}));
