import type { MessageCatalog } from '../messageCatalog';

export const agreement: MessageCatalog['agreement'] = {
  title: 'SEED Terms & Risk Disclaimer',
  termsTitle: 'SEED Terms of Service',
  privacyTitle: 'SEED Privacy Policy',
  riskTitle: 'SEED High-risk Sports Liability Disclaimer',
  termsContent: 'SEED Rendered from the versioned shared legal-policy manifest.',
  riskContent: 'SEED Rendered from the versioned shared legal-policy manifest.',
  privacyContent: 'SEED Rendered from the versioned shared legal-policy manifest.',
  unavailable:
    'SEED The approved legal document is temporarily unavailable. Please try again later.',
  scrollToContinue: 'SEED Please scroll to the bottom to read the full content.',
  iHaveRead: 'SEED I have read and agree to all of the above.',
  confirm: 'SEED Confirm and Continue',
};
