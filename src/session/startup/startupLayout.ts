interface StartupLayout {
  /** True when the screen is low, or the text so large that it needs the height. */
  compact: boolean;
  hideLandscape: boolean;
  logoMarkSize: number;
  horizontalPadding: number;
}

const LARGE_TEXT = 1.6;

export function getStartupLayout(width: number, height: number, fontScale: number): StartupLayout {
  const hasLargeText = fontScale >= LARGE_TEXT;
  const compact = height < 640 || width > height || hasLargeText;
  return {
    compact,
    hideLandscape: height < 500 || hasLargeText,
    logoMarkSize: compact ? 132 : 156,
    horizontalPadding: width < 350 ? 16 : 24,
  };
}
