import { NoticePage, type NoticePageProps } from '../NoticePage';

/** Holds back the whole app; there is no way past it but its actions. */
export function BlockingVersionScreen(page: Omit<NoticePageProps, 'insideSafeArea'>) {
  return <NoticePage {...page} />;
}
