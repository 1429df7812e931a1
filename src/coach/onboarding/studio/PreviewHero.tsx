import { View } from 'react-native';

import { DetailPill } from '@/ui/content/DetailPill';
import { HeroPanel } from '@/ui/content/HeroPanel';
import { HeroText } from '@/ui/content/HeroText';
import { createStyles } from '@/ui/createStyles';

import { CoachAvatar } from '../media/CoachAvatar';
import type { PreviewTexts } from './previewTexts';

export function PreviewHero({
  avatarUrl,
  texts,
}: {
  avatarUrl: string | null;
  texts: PreviewTexts;
}) {
  const styles = useStyles();
  const details = [
    { icon: 'shield-checkmark-outline', label: texts.level },
    { icon: 'snow-outline', label: texts.sport },
    { icon: 'star', label: texts.rating },
    { icon: 'ribbon-outline', label: texts.experience },
  ] as const;
  return (
    <HeroPanel>
      <View style={styles.person}>
        <CoachAvatar url={avatarUrl} />
        <HeroText role="heading" style={styles.name} variant="h1">
          {texts.name}
        </HeroText>
      </View>
      <View style={styles.details}>
        {details
          .filter(({ label }) => label)
          .map((detail) => (
            <DetailPill key={detail.icon} {...detail} tone="onDark" />
          ))}
      </View>
    </HeroPanel>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  person: { flexDirection: 'row', alignItems: 'center', gap: spacing.space4 },
  name: { flex: 1 },
  details: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
}));
