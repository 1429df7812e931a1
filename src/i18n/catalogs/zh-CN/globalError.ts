import type { MessageCatalog } from '../messageCatalog';

export const globalError: MessageCatalog['globalError'] = {
  title: 'SEED Something went wrong',
  message:
    'SEED The app could not continue. Your payment and booking status have not been changed. Try again when you are ready.',
  retry: 'SEED Try again',
};
