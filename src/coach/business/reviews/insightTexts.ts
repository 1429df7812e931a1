import type { Translate } from '@/i18n/I18nProvider';
import { textForCode } from '@/i18n/textForCode';

import { scoreOutOfFive } from '../businessTexts';

/** Formats a change of the score, always with its sign. */
export function trendText(delta: number): string {
  const points = scoreOutOfFive(delta);
  return points.startsWith('-') ? points : `+${points}`;
}

/** Dimensions that have no translation yet are named after their key. */
export function dimensionLabel(key: string, t: Translate): string {
  const readableKey = key.replace(/[_-]+/g, ' ').replace(/\b\w/g, (letter) => letter.toUpperCase());
  return textForCode(t, 'coachInsights.dimensions.', key, readableKey);
}
