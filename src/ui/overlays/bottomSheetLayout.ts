interface SheetRoom {
  width: number;
  height: number;
  fontScale: number;
  safeTop: number;
  safeBottom: number;
}

interface BottomSheetLayout {
  /** A small or landscape window. */
  compact: boolean;
  /** Whether to stack the buttons, because they would not fit side by side. */
  stackFooter: boolean;
  horizontalPadding: number;
  topClearance: number;
  bottomClearance: number;
  maxHeight: number;
}

export function getBottomSheetLayout(room: SheetRoom): BottomSheetLayout {
  const compact = room.width <= 360 || room.height <= 480 || room.width > room.height;
  const topClearance = Math.max(8, room.safeTop);
  return {
    compact,
    stackFooter: compact || room.fontScale >= 1.5,
    horizontalPadding: compact ? 16 : 24,
    topClearance,
    bottomClearance: Math.max(20, room.safeBottom),
    maxHeight: Math.max(160, room.height - topClearance),
  };
}
