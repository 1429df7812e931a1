import { StyleSheet, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { StatusPill } from '@/ui/content/StatusPill';
import { createStyles } from '@/ui/createStyles';
import { levelColors, toneColors } from '@/ui/theme';

import {
  type AcceptedCertification,
  type CertificationMatrix,
  COACH_LEVELS,
  type CoachLevel,
} from '../../launchLimits';
import { ChoiceRow } from '../common/ChoiceRow';
import { certificationEntries, certificationKey } from './certificationEntries';

const ICONS = {
  level_1: 'shield-checkmark-outline',
  level_2: 'ribbon-outline',
  level_3: 'trophy-outline',
} as const;

const MAX_EXAMPLES = 5;

interface LevelCardSelectorProps {
  value: CoachLevel | undefined;
  sportType: string | undefined;
  matrix: CertificationMatrix;
  onChange: (level: CoachLevel) => void;
}

export function LevelCardSelector({ value, sportType, matrix, onChange }: LevelCardSelectorProps) {
  const { t, locale } = useI18n();
  const styles = useStyles();
  return COACH_LEVELS.map((level) => {
    const entries = certificationEntries(matrix, sportType, level);
    const color = levelColors[level];
    return (
      <ChoiceRow
        key={level}
        leading={
          <View style={[styles.tile, { backgroundColor: `${color}16` }]}>
            <Icon color={color} name={ICONS[level]} size={22} />
          </View>
        }
        onPress={() => onChange(level)}
        role="radio"
        selected={level === value}
        subtitle={t(`coachLaunch.levelDescription.${level}`)}
        title={t(`coachLaunch.levelName.${level}`)}
      >
        <StatusPill
          icon="document-text-outline"
          label={
            entries.length > 0
              ? textForCount(t, locale, 'coachLaunch.acceptedCertCount', { count: entries.length })
              : t('coachLaunch.certRequirementPending')
          }
          tone="neutral"
        />
        {level === value && entries.length > 0 ? <Examples entries={entries} /> : null}
      </ChoiceRow>
    );
  });
}

function Examples({ entries }: { entries: readonly AcceptedCertification[] }) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <View style={styles.examples}>
      <AppText style={styles.caption} variant="caption">
        {t('coachLaunch.certExamples')}
      </AppText>
      {entries.slice(0, MAX_EXAMPLES).map((entry) => (
        <AppText key={certificationKey(entry)} variant="small">
          {`${entry.flag || '🏔️'}  ${entry.org} · ${entry.level}`}
        </AppText>
      ))}
    </View>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  tile: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
  },
  examples: {
    gap: 2,
    paddingTop: spacing.space2,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: toneColors.info.border,
  },
  caption: { color: toneColors.neutral.text },
}));
