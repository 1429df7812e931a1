import { openTabPage } from '@/navigation/rootNavigation';

import { openConsultationThread, openOrderThread } from './bookingMoves';

const mockThread = { ok: true, data: { threadId: 'thread' } };
jest.mock('@/messaging/messagesApi', () => ({
  ensureOrderThread: async () => mockThread,
  ensureConsultationThread: async () => mockThread,
}));
jest.mock('@/navigation/rootNavigation', () => ({ openTabPage: jest.fn() }));

test.each(Object.entries({ openOrderThread, openConsultationThread }))(
  '%s opens the thread, unless the user has left the page meanwhile',
  async (_name, openThread) => {
    let isFocused = true;
    const opening = openThread('id', { isFocused: () => isFocused });
    isFocused = false;
    expect(await opening).toBe(true);
    expect(openTabPage).not.toHaveBeenCalled();

    isFocused = true;
    await openThread('id', { isFocused: () => isFocused });
    expect(openTabPage).toHaveBeenCalledTimes(1);
    jest.mocked(openTabPage).mockClear();
  },
);
