/**
 * English texts for agreeing to the legal documents. The terms, privacy and risk titles must equal
 * those that getLegalDocument returns for English, which catalogs.test.ts checks, so change both
 * together.
 */
export const agreement = {
  title: 'Terms & Risk Disclaimer',
  termsTitle: 'Terms of Service',
  privacyTitle: 'Privacy Policy',
  riskTitle: 'High-risk Sports Liability Disclaimer',
  termsContent: 'Rendered from the versioned shared legal-policy manifest.',
  riskContent: 'Rendered from the versioned shared legal-policy manifest.',
  privacyContent: 'Rendered from the versioned shared legal-policy manifest.',
  unavailable: 'The approved legal document is temporarily unavailable. Please try again later.',
  scrollToContinue: 'Please scroll to the bottom to read the full content.',
  iHaveRead: 'I have read and agree to all of the above.',
  confirm: 'Confirm and Continue',
};
