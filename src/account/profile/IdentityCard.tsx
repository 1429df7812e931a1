import { View } from 'react-native';

import { resolveWebAssetUrl } from '@/runtime/network/webUrls';
import { AppText } from '@/ui/content/AppText';
import { Avatar } from '@/ui/content/Avatar';
import { Card } from '@/ui/content/Card';
import { Icon } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { StatusPill } from '@/ui/content/StatusPill';
import { AppPressable } from '@/ui/controls/AppPressable';
import { TextButton } from '@/ui/controls/TextButton';
import { createStyles } from '@/ui/createStyles';
import { Spinner } from '@/ui/states/Spinner';
import { surfaceColors, useTheme } from '@/ui/theme';

import { useAccountCopy } from '../copy/accountCopy';

const AVATAR_SIZE = 78;

interface IdentityCardProps {
  isCoach: boolean;
  name: string;
  avatar: string | null;
  uploading: boolean;
  onEditPhoto: () => void;
}

export function IdentityCard({ isCoach, name, avatar, uploading, onEditPhoto }: IdentityCardProps) {
  const c = useAccountCopy();
  const { colors } = useTheme();
  const styles = useStyles();
  const photoHint = isCoach ? c.coachPhotoHint : c.photoHint;
  return (
    <Card style={styles.card}>
      <AppPressable aria-label={c.editPhoto} onPress={onEditPhoto}>
        {avatar ? (
          <Avatar size={AVATAR_SIZE} uri={resolveWebAssetUrl(avatar)} />
        ) : (
          <IconDisc icon="person" size={AVATAR_SIZE} />
        )}
        <View aria-hidden style={styles.badge}>
          {uploading ? (
            <Spinner color={colors.textOnPrimary} />
          ) : (
            <Icon color={colors.textOnPrimary} name="camera" size={15} />
          )}
        </View>
      </AppPressable>
      <View style={styles.texts}>
        <StatusPill
          icon={isCoach ? 'ribbon-outline' : 'person-outline'}
          label={isCoach ? c.coachAccount : c.studentAccount}
          tone="info"
        />
        <AppText numberOfLines={2} variant="h2">
          {name || c.displayName}
        </AppText>
        <AppText aria-live="polite" color="textSecondary" variant="caption">
          {uploading ? c.uploading : photoHint}
        </AppText>
        <View style={styles.action}>
          <TextButton label={c.editPhoto} onPress={onEditPhoto} />
        </View>
      </View>
    </Card>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  card: { flexDirection: 'row', alignItems: 'center', gap: spacing.space4 },
  badge: {
    position: 'absolute',
    right: -2,
    bottom: -2,
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: surfaceColors.card,
    borderRadius: radius.full,
    backgroundColor: colors.actionPrimary,
  },
  texts: { flex: 1, gap: 2 },
  action: { alignSelf: 'flex-start', marginTop: -spacing.space2, marginBottom: -spacing.space3 },
}));
