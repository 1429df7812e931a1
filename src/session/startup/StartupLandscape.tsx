import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Motion } from '@/ui/motion/motion';
import { MovingView } from '@/ui/motion/MovingView';
import { theme } from '@/ui/theme';

import { startupColors } from './startupColors';

const FLOAT: Motion = {
  property: 'translateY',
  values: [0, -7, 0],
  legMs: 1_500,
  pace: 'sine-in-out',
  loops: true,
  still: 0,
};

export function landscapeHeight(compact: boolean): number {
  return compact ? 150 : 230;
}

function Skier() {
  return (
    <MovingView motion={FLOAT} style={styles.skier}>
      <View style={styles.ski} />
      <View style={styles.legs} />
      <View style={styles.body} />
      <View style={styles.head} />
    </MovingView>
  );
}

/** Mountains, a slope and a skier along the bottom edge. Purely decorative. */
export const StartupLandscape = memo(function StartupLandscape({ compact }: { compact: boolean }) {
  return (
    <View aria-hidden style={[styles.band, { height: landscapeHeight(compact) }]}>
      <View style={[styles.peak, styles.farPeak]}>
        <View style={styles.snowCap} />
      </View>
      <View style={[styles.peak, styles.nearPeak]}>
        <View style={styles.snowCap} />
      </View>
      <View style={[styles.slope, compact && styles.slopeCompact]}>
        <View style={[styles.trail, styles.upperTrail]} />
        <View style={[styles.trail, styles.lowerTrail]} />
        <Skier />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  band: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  peak: {
    position: 'absolute',
    overflow: 'hidden',
    transform: [{ rotate: '45deg' }],
  },
  farPeak: {
    top: 78,
    left: -36,
    width: 220,
    height: 220,
    borderRadius: 24,
    backgroundColor: startupColors.farPeak,
  },
  nearPeak: {
    top: 62,
    right: -64,
    width: 290,
    height: 290,
    borderRadius: 28,
    backgroundColor: startupColors.nearPeak,
  },
  snowCap: { width: '25%', height: '25%', backgroundColor: startupColors.snow },
  slope: {
    position: 'absolute',
    right: -80,
    bottom: -140,
    left: -80,
    height: 240,
    backgroundColor: startupColors.snow,
    transform: [{ rotate: '7deg' }],
  },
  slopeCompact: { bottom: -184 },
  trail: {
    position: 'absolute',
    left: 0,
    width: '47%',
    height: 3,
    borderRadius: 2,
    backgroundColor: startupColors.trail,
  },
  upperTrail: { top: 24 },
  lowerTrail: { top: 32 },
  skier: { position: 'absolute', top: -22, left: '46%', width: 64, height: 58 },
  head: {
    position: 'absolute',
    top: 3,
    left: 42,
    width: 13,
    height: 13,
    borderRadius: 7,
    backgroundColor: theme.colors.primaryDark,
  },
  body: {
    position: 'absolute',
    top: 10,
    left: 25,
    width: 14,
    height: 30,
    borderRadius: 7,
    backgroundColor: theme.colors.secondary,
    transform: [{ rotate: '46deg' }],
  },
  legs: {
    position: 'absolute',
    top: 31,
    left: 22,
    width: 9,
    height: 24,
    borderRadius: 5,
    backgroundColor: theme.colors.primaryDark,
    transform: [{ rotate: '-18deg' }],
  },
  ski: {
    position: 'absolute',
    bottom: 2,
    left: 0,
    width: 62,
    height: 4,
    borderRadius: 2,
    backgroundColor: theme.colors.primaryDark,
  },
});
