// The package has type declarations only for its index.
declare module '@stripe/stripe-react-native/lib/module/components/StripeProvider' {
  export { StripeProvider } from '@stripe/stripe-react-native';
}

declare module '@stripe/stripe-react-native/lib/module/functions' {
  export {
    confirmPayment,
    handleURLCallback,
    initPaymentSheet,
    presentPaymentSheet,
  } from '@stripe/stripe-react-native';
}
