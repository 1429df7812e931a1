/**
 * English error texts, including the assurance that payment and booking are unchanged.
 */
export const globalError = {
  title: 'Something went wrong',
  message:
    'The app could not continue. Your payment and booking status have not been changed. Try again when you are ready.',
  retry: 'Try again',
};
