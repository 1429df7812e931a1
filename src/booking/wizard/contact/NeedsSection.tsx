import { useState } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { Card } from '@/ui/content/Card';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { Chip } from '@/ui/controls/Chip';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

import { IconTextRow } from '../../IconTextRow';
import type { StepProps } from '../stepProps';
import { useWizardFields } from '../useBookingWizard';
import { LEARNER_NEED_OPTIONS, withNeedToggled } from './learnerNeeds';

/** Optional notes for the coach, collapsed at first. */
export function NeedsSection({ wizard }: Pick<StepProps, 'wizard'>) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { notes } = useWizardFields(wizard, 'notes');
  const [expanded, setExpanded] = useState(false);
  const needs = LEARNER_NEED_OPTIONS.map((key) => t(key));
  return (
    <Card>
      <AppPressable
        aria-expanded={expanded}
        onPress={() => setExpanded(!expanded)}
        style={styles.head}
      >
        <IconTextRow
          body={t('booking.optionalDetailsHint')}
          icon="chatbox-ellipses-outline"
          style={styles.grow}
          title={t('booking.needsTitle')}
        />
        <Icon color={colors.textSecondary} name={expanded ? 'chevron-up' : 'chevron-down'} />
      </AppPressable>
      {expanded ? (
        <>
          <View aria-label={t('booking.needsTitle')} role="group" style={styles.chips}>
            {needs.map((need) => (
              <Chip
                key={need}
                active={notes.includes(need)}
                label={need}
                onPress={() => wizard.setNotes(withNeedToggled(notes, need))}
                role="checkbox"
              />
            ))}
          </View>
          <AppTextInput
            label={t('booking.notes')}
            multiline
            onChangeText={wizard.setNotes}
            value={notes}
          />
        </>
      ) : null}
    </Card>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  grow: { flex: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
}));
