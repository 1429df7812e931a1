// The company that runs Tarnova. The legal documents contain these details, so after a change run
// `npm run legal:digests` and publish the new digests as the server's policy manifest.

export const LEGAL_ENTITY_NAME = 'Tarnova Limited';
export const LEGAL_BUSINESS_ADDRESS = 'Unit 1, 1 Example Road, Central, Hong Kong';
export const LEGAL_SITE_URL = 'https://tarnova.example';
export const LEGAL_SUPPORT_EMAIL = 'support@tarnova.example';
export const LEGAL_PRIVACY_CONTACT_EMAIL = LEGAL_SUPPORT_EMAIL;
