import { HeaderHeightContext } from '@react-navigation/elements';
import { useContext } from 'react';

import { heldState, useHeldState } from '@/runtime/heldState';

/** How far down the window a notice over all pages reaches; 0 without one. */
export const noticeRoom = heldState({ bottom: 0 });

/** How much room a page leaves at its top, so that the notice does not cover its title. */
export function useNoticeRoom(): number {
  const { bottom } = useHeldState(noticeRoom);
  const pageTop = useContext(HeaderHeightContext) ?? 0;
  return Math.max(0, bottom - pageTop);
}
