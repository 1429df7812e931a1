import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { Chip } from '@/ui/controls/Chip';
import { createStyles } from '@/ui/createStyles';

import { useAccountDeletionCopy } from './copy/accountDeletionCopy';

interface ReasonCardProps {
  chosen: string | null;
  onToggle: (code: string) => void;
}

export function ReasonCard({ chosen, onToggle }: ReasonCardProps) {
  const c = useAccountDeletionCopy();
  const styles = useStyles();
  return (
    <Card>
      <SectionTitle
        title={c.reasonTitle}
        trailing={
          <AppText color="textSecondary" variant="caption">
            {c.optional}
          </AppText>
        }
        variant="h3"
      />
      <View aria-label={c.reasonTitle} role="radiogroup" style={styles.chips}>
        {c.reasons.map(({ code, label }) => (
          <Chip
            key={code}
            active={code === chosen}
            label={label}
            onPress={() => onToggle(code)}
            role="radio"
          />
        ))}
      </View>
    </Card>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
}));
