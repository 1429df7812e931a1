import { HeaderHeightContext } from '@react-navigation/elements';
import { useContext } from 'react';

import { ObservableState, useObservableState } from '@/runtime/ObservableState';

/** The lower edge of a notice that covers all pages, in the window's coordinates; 0 without one. */
export const noticeRoom = new ObservableState({ bottom: 0 });

/** The space that a page leaves at its top, so that the notice does not cover its title. */
export function useNoticeRoom(): number {
  const { bottom } = useObservableState(noticeRoom);
  const pageTop = useContext(HeaderHeightContext) ?? 0;
  return Math.max(0, bottom - pageTop);
}
