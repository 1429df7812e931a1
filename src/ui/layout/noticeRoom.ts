import { HeaderHeightContext } from '@react-navigation/elements';
import { useContext } from 'react';

import { heldState, useHeldState } from '@/runtime/heldState';

/** The lower edge of a notice that covers all pages, in the window's coordinates; 0 without one. */
export const noticeRoom = heldState({ bottom: 0 });

/** The space that a page leaves at its top, so that the notice does not cover its title. */
export function useNoticeRoom(): number {
  const { bottom } = useHeldState(noticeRoom);
  const pageTop = useContext(HeaderHeightContext) ?? 0;
  return Math.max(0, bottom - pageTop);
}
