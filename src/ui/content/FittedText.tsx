import { useState } from 'react';
import { Platform } from 'react-native';

import { AppText, type AppTextProps } from './AppText';

interface FittedTextProps extends Omit<AppTextProps, 'children'> {
  children: string;
  /** The size at which it is written while there is room. */
  fontSize: number;
}

/** Its width in font sizes, in a wide bold font. */
function estimatedWidth(text: string): number {
  return [...text].reduce((width, sign) => width + (sign > '\u2e7f' ? 1 : 0.68), 0);
}

/** A large figure on one line: it shrinks rather than lose a digit. It takes its parent's width. */
export function FittedText({ children, fontSize, style, ...text }: FittedTextProps) {
  const [room, setRoom] = useState(Infinity);
  const lettering = {
    fontSize: Math.min(fontSize, room / estimatedWidth(children)),
    lineHeight: Math.round(fontSize * 1.3),
  };
  return (
    <AppText
      adjustsFontSizeToFit
      numberOfLines={1}
      // A browser does not shrink a text by itself.
      {...(Platform.OS === 'web' && {
        onLayout: ({ nativeEvent }) => setRoom(nativeEvent.layout.width || Infinity),
      })}
      variant="h1"
      {...text}
      style={[{ alignSelf: 'stretch', fontVariant: ['tabular-nums'] }, lettering, style]}
    >
      {children}
    </AppText>
  );
}
