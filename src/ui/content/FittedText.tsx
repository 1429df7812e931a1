import { useState } from 'react';
import { Platform } from 'react-native';

import { AppText, type AppTextProps } from './AppText';

interface FittedTextProps extends Omit<AppTextProps, 'children'> {
  children: string;
  /** The font size when there is enough room. */
  fontSize: number;
}

/** An estimate of the text's width as a multiple of its font size, based on a wide bold font. */
function estimatedWidth(text: string): number {
  return [...text].reduce((width, character) => width + (character > '\u2e7f' ? 1 : 0.68), 0);
}

/**
 * A large figure on one line, which fills its parent's width and shrinks instead of being cut off.
 */
export function FittedText({ children, fontSize, style, ...text }: FittedTextProps) {
  const [availableWidth, setAvailableWidth] = useState(Infinity);
  const fittedStyle = {
    fontSize: Math.min(fontSize, availableWidth / estimatedWidth(children)),
    lineHeight: Math.round(fontSize * 1.3),
  };
  return (
    <AppText
      adjustsFontSizeToFit
      numberOfLines={1}
      // React Native for browsers ignores `adjustsFontSizeToFit`.
      {...(Platform.OS === 'web' && {
        onLayout: ({ nativeEvent }) => setAvailableWidth(nativeEvent.layout.width || Infinity),
      })}
      variant="h1"
      {...text}
      style={[{ alignSelf: 'stretch', fontVariant: ['tabular-nums'] }, fittedStyle, style]}
    >
      {children}
    </AppText>
  );
}
