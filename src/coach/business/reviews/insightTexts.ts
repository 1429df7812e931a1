import { textForCode } from '@/i18n/codeTexts';
import type { Translate } from '@/i18n/I18nProvider';

import { scoreOutOfFive } from '../businessTexts';

/** A change of the score, always with its sign. */
export function trendText(delta: number): string {
  const points = scoreOutOfFive(delta);
  return points.startsWith('-') ? points : `+${points}`;
}

/** A dimension that the catalogs do not know yet is named after its key. */
export function dimensionLabel(key: string, t: Translate): string {
  const words = key.replace(/[_-]+/g, ' ').replace(/\b\w/g, (letter) => letter.toUpperCase());
  return textForCode(t, 'coachInsights.dimensions.', key, words);
}
