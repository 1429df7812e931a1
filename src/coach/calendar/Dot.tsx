import { View, type ViewStyle } from 'react-native';

/** Different shapes can be told apart without seeing their colours. */
export type DotShape = 'disc' | 'ring' | 'square' | 'dash';

interface DotProps {
  color: string;
  size?: number | undefined;
  shape?: DotShape | undefined;
}

export function Dot({ color, size = 8, shape = 'disc' }: DotProps) {
  const shapes: Record<DotShape, ViewStyle> = {
    disc: { borderRadius: size, backgroundColor: color },
    ring: { borderRadius: size, borderWidth: size / 4, borderColor: color },
    square: { backgroundColor: color },
    dash: { height: size / 3, marginVertical: size / 3, backgroundColor: color },
  };
  return <View style={[{ width: size, height: size }, shapes[shape]]} />;
}
