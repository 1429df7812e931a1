/*
 * Draws one contact as a pressable row with its icon, label, value and the action that a press
 * leads to. The presence of a value drives the wording: with one, the row offers to change it and
 * may show the verified pill, and with null it offers to add one and says that none is there. The
 * row keeps no state and only reports its kind when pressed.
 */
import { View } from 'react-native';

import type { ContactKind } from '@/accountApi/contacts';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { StatusPill } from '@/ui/content/StatusPill';
import { AppPressable } from '@/ui/controls/AppPressable';
import { phoneName } from '@/ui/controls/phoneName';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, useTheme } from '@/ui/theme';

import { useAccountCopy } from '../../copy/accountCopy';
import { CONTACT_ICONS } from './contactIcons';

interface ContactRowProps {
  kind: ContactKind;
  value: string | null;
  /**
   * Has an effect only together with a value, so a missing contact never carries the pill.
   */
  verified: boolean;
  /**
   * Receives the kind, so one handler can serve several rows without a closure for each.
   */
  onPress: (kind: ContactKind) => void;
}

export function ContactRow({ kind, value, verified, onPress }: ContactRowProps) {
  const c = useAccountCopy();
  const { colors } = useTheme();
  const styles = useStyles();
  // Used twice, in the name given to phoneName and as the visible text, so that both always offer
  // the same action.
  const action = value ? c.change : c.add;
  return (
    <AppPressable
      {...phoneName(`${action} ${c[kind]}`, value ?? c.notAdded)}
      onPress={() => onPress(kind)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <IconDisc icon={CONTACT_ICONS[kind]} size={42} />
      {/* The action is on the line of the label, so that a long address gets the full width. */}
      <View style={styles.texts}>
        <View style={styles.head}>
          <View style={styles.labels}>
            <AppText color="textSecondary" variant="caption">
              {c[kind]}
            </AppText>
            {value && verified ? (
              <StatusPill icon="checkmark-circle" label={c.verified} tone="success" />
            ) : null}
          </View>
          <AppText color="primary" style={styles.action} variant="small">
            {action}
          </AppText>
          <Icon color={colors.textLink} name="chevron-forward" size={16} />
        </View>
        <AppText color={value ? 'textPrimary' : 'textSecondary'} numberOfLines={2} variant="h3">
          {value ?? c.notAdded}
        </AppText>
      </View>
    </AppPressable>
  );
}

/**
 * The labels take the free width and may wrap, so on a narrow screen the pill moves below the
 * label while the action and the chevron keep their place at the end of the line.
 */
const useStyles = createStyles(({ radius, spacing }) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3, borderRadius: radius.md },
  pressed: { backgroundColor: surfaceColors.selected },
  texts: { flex: 1, gap: 2 },
  head: { flexDirection: 'row', alignItems: 'center' },
  labels: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing.space1,
  },
  action: { fontWeight: '700' },
}));
