import { useRef } from 'react';
import { type GestureResponderEvent, Platform, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors } from '@/ui/theme';

import { POINTS_STEP, snapPoints } from './snapPoints';

const THUMB = 26;
const ACTIONS = [{ name: 'increment' }, { name: 'decrement' }];

/** The actions of screen readers on the phone, and the keys that replace them in a browser. */
const MOVES: Partial<Record<string, number>> = {
  increment: POINTS_STEP,
  decrement: -POINTS_STEP,
  ArrowRight: POINTS_STEP,
  ArrowUp: POINTS_STEP,
  ArrowLeft: -POINTS_STEP,
  ArrowDown: -POINTS_STEP,
  Home: -Infinity,
  End: Infinity,
};

interface PointsSliderProps {
  value: number;
  /** Always greater than 0. */
  max: number;
  valueText: string;
  onChange: (points: number) => void;
}

export function PointsSlider({ value, max, valueText, onChange }: PointsSliderProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const track = useRef({ left: 0, width: 1 });
  const share = `${(value / max) * 100}%` as const;

  const followTouch = ({ nativeEvent }: GestureResponderEvent) => {
    const { left, width } = track.current;
    onChange(snapPoints((max * (nativeEvent.pageX - left)) / width, max));
  };
  const move = (name: string) => {
    const by = MOVES[name];
    if (by) onChange(snapPoints(value + by, max));
    return Boolean(by);
  };
  const keys = {
    onKeyDown: (event: { key: string; preventDefault: () => void }) => {
      if (move(event.key)) event.preventDefault();
    },
  };

  return (
    <View
      {...(Platform.OS === 'web' && keys)}
      accessibilityActions={ACTIONS}
      accessible
      aria-label={t('booking.points')}
      aria-valuemax={max}
      aria-valuemin={0}
      aria-valuenow={value}
      aria-valuetext={valueText}
      hitSlop={{ left: THUMB / 2, right: THUMB / 2 }}
      onAccessibilityAction={({ nativeEvent }) => move(nativeEvent.actionName)}
      onLayout={({ nativeEvent }) => (track.current.width = Math.max(1, nativeEvent.layout.width))}
      onResponderGrant={(event) => {
        // Outside the track, Android measures `locationX` relative to the view under the finger.
        track.current.left = event.nativeEvent.pageX - event.nativeEvent.locationX;
        followTouch(event);
        // Prevents the page from scrolling during the gesture.
        return true;
      }}
      onResponderMove={followTouch}
      onResponderTerminationRequest={() => false}
      onStartShouldSetResponder={() => true}
      role="slider"
      style={styles.track}
      tabIndex={0}
    >
      <View style={styles.groove}>
        <View style={[styles.filled, { width: share }]} />
      </View>
      <View style={[styles.thumb, { left: share }]} />
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, shadows }) => ({
  track: { height: 44, justifyContent: 'center', marginHorizontal: THUMB / 2, marginBottom: -8 },
  groove: { borderRadius: radius.full, backgroundColor: colors.border, pointerEvents: 'none' },
  filled: { height: 8, borderRadius: radius.full, backgroundColor: colors.actionPrimary },
  thumb: {
    position: 'absolute',
    width: THUMB,
    height: THUMB,
    marginLeft: -THUMB / 2,
    borderWidth: 3,
    borderColor: colors.actionPrimary,
    borderRadius: radius.full,
    backgroundColor: surfaceColors.card,
    pointerEvents: 'none',
    ...shadows.md,
  },
}));
