/** The colors of a winter morning, based on the brand's blues. */
export const startupColors = {
  sky: '#E3EEFE',
  haze: 'rgba(255, 255, 255, 0.5)',
  farPeak: '#BCD4FB',
  nearPeak: '#8DB4F7',
  snow: '#FFFFFF',
  trail: '#D5E3FB',
  /** The background of the splash screen, which blends into this screen. */
  logo: '#2B62D9',
} as const;
