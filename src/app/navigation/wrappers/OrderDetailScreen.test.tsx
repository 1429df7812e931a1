import { act, render } from '@testing-library/react-native';
import type { ComponentProps, ReactNode } from 'react';

import { openTabPage } from '@/navigation/rootNavigation';

import { OrderDetailScreen } from './OrderDetailScreen';

let mockContact: () => void;
jest.mock('@/orders/detail/OrderDetailFeatureScreen', () => ({
  OrderDetailFeatureScreen: ({ openMessages }: { openMessages: () => void }) => {
    mockContact = openMessages;
    return null;
  },
}));
jest.mock('@/session/AuthGate', () => ({
  AuthGate: ({ children }: { children: ReactNode }) => children,
}));
jest.mock('@/messaging/messagesApi', () => ({
  ensureOrderThread: async () => ({ ok: true, data: { threadId: 'thread-1' } }),
}));
jest.mock('@/navigation/rootNavigation', () => ({ openTabPage: jest.fn() }));

test('opens the thread of the order, unless the user has left the page meanwhile', async () => {
  let isFocused = true;
  const props = {
    navigation: { isFocused: () => isFocused },
    route: { params: { id: 'order-1' } },
  } as ComponentProps<typeof OrderDetailScreen>;
  render(<OrderDetailScreen {...props} />);

  await act(async () => {
    mockContact();
    isFocused = false;
  });
  expect(openTabPage).not.toHaveBeenCalled();

  isFocused = true;
  await act(async () => mockContact());
  expect(openTabPage).toHaveBeenCalledWith({
    tab: 'MessagesTab',
    screen: 'ThreadDetail',
    params: { id: 'thread-1', orderId: 'order-1' },
  });
});
