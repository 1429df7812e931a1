import { createContext, type ReactNode, useContext } from 'react';

/** The app's design values. Components use these names, never bare values. */
export const theme = {
  colors: {
    primary: '#3882F6',
    primaryDark: '#1E3A8A',
    secondary: '#F97316',
    accent: '#FDB913',
    success: '#008234',
    warning: '#F59E0B',
    danger: '#D32F2F',
    info: '#3882F6',
    textPrimary: '#1F2937',
    textSecondary: '#6B7280',
    border: '#E5E7EB',
    pageBackground: '#F5F7FA',
    textLink: '#1D4ED8',
    actionPrimary: '#2563EB',
    actionPrimaryPressed: '#1E3A8A',
    textOnPrimary: '#FFFFFF',
    actionDanger: '#D32F2F',
    actionDangerPressed: '#B91C1C',
    textOnDanger: '#FFFFFF',
    controlBoundary: '#6B7280',
  },
  spacing: {
    space1: 4,
    space2: 8,
    space3: 12,
    space4: 16,
    space5: 24,
    space6: 32,
    space7: 40,
    space8: 48,
  },
  radius: { sm: 4, md: 8, lg: 12, full: 99 },
  typography: {
    h1: { fontSize: 24, fontWeight: '700', lineHeight: 30 },
    h2: { fontSize: 20, fontWeight: '700', lineHeight: 28 },
    h3: { fontSize: 16, fontWeight: '600', lineHeight: 22 },
    body: { fontSize: 16, fontWeight: '400', lineHeight: 24 },
    small: { fontSize: 14, fontWeight: '400', lineHeight: 21 },
    caption: { fontSize: 12, fontWeight: '400', lineHeight: 18 },
  },
  shadows: {
    sm: { elevation: 1 },
    md: { elevation: 3 },
    lg: { elevation: 8 },
  },
} as const;

export type Theme = typeof theme;

/** The colours of statuses, notices and counts. `text` is readable on `bg`. */
export const toneColors = {
  success: { bg: '#ECFDF5', border: '#A7F3D0', text: '#047857' },
  warning: { bg: '#FFFBEB', border: '#FCD34D', text: '#92400E' },
  danger: { bg: '#FEF2F2', border: '#FECACA', text: '#B91C1C' },
  info: { bg: '#EFF6FF', border: '#BFDBFE', text: '#1D4ED8' },
  neutral: { bg: '#F8FAFC', border: '#E5E7EB', text: '#4B5563' },
} as const;

export type Tone = keyof typeof toneColors;

/** Light backgrounds with a fixed meaning. */
export const tintColors = {
  /** For praise, such as a rating; `onPraise` is readable on it. */
  praise: '#FEF3C7',
  onPraise: '#B45309',
  loved: '#FEE2E2',
  /** Marks one of several selected things. */
  marked: '#BFDBFE',
} as const;

/** The cards with a coach's figures: background, border and icon background. */
export const metricColors = {
  blue: { card: '#F3F7FF', border: '#C7D7FE', chip: '#DCE8FF' },
  gold: { card: '#FFFAEB', border: '#FEDF89', chip: '#FDECC8' },
  green: { card: '#F0FDF4', border: '#ABEFC6', chip: '#D1FADF' },
  purple: { card: '#F9F5FF', border: '#D9D6FE', chip: '#E9D7FE' },
} as const;

/** Overlays on pictures and dark panels that keep white text readable. */
export const veilColors = {
  onDark: 'rgba(255, 255, 255, 0.16)',
  onPicture: 'rgba(15, 23, 42, 0.6)',
  /** Hides nearly everything behind it. */
  heavy: 'rgba(15, 23, 42, 0.85)',
  /** The bars around a picture or video that does not fill its frame. */
  letterbox: '#000000',
} as const;

/** The colours of a certificate, from the highest level to the lowest. */
export const medalSurfaces = {
  gold: { backgroundColor: '#FFFBEB', borderColor: '#FCD34D' },
  silver: { backgroundColor: '#F8FAFC', borderColor: '#CBD5E1' },
  blue: { backgroundColor: '#F2F8FF', borderColor: '#BFDBFE' },
} as const;

/** The colours of a new coach's progress towards the first booking, on a dark panel. */
export const journeyColors = { progress: '#D9A441', unsaved: '#F1C66D', saved: '#9EE6BC' } as const;

/** The colours of a coach's certification levels. */
export const levelColors = { level_1: '#2376A8', level_2: '#8B5E1A', level_3: '#7C3AED' } as const;

/** The brand colours of the video sites. */
export const videoSiteColors = { youtube: '#DC2626', bilibili: '#00A1D6' } as const;

/** The background of a toast by its variant. */
export const toastColors = {
  success: '#D1FAE5',
  info: '#DBEAFE',
  warning: '#FEF3C7',
  error: '#FEE2E2',
} as const;

/** The backgrounds of surfaces on and above the page. */
export const surfaceColors = {
  card: '#FFFFFF',
  /** A selected row, chip or control. */
  selected: '#F2F8FF',
  /** The backdrop of a sheet or dialog. */
  scrim: 'rgba(15, 23, 42, 0.35)',
} as const;

/** The style of a white card on the page. */
export const cardSurface = {
  borderRadius: theme.radius.lg,
  backgroundColor: surfaceColors.card,
  ...theme.shadows.sm,
} as const;

const ThemeContext = createContext<Theme>(theme);

export function ThemeProvider({ children }: { children: ReactNode }) {
  return <ThemeContext.Provider value={theme}>{children}</ThemeContext.Provider>;
}

export function useTheme(): Theme {
  return useContext(ThemeContext);
}
