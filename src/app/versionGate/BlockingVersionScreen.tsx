import { NoticePage, type NoticePageProps } from '../NoticePage';

/** Blocks the whole app. The user can only continue with its buttons. */
export function BlockingVersionScreen(page: Omit<NoticePageProps, 'insideSafeArea'>) {
  return <NoticePage {...page} />;
}
