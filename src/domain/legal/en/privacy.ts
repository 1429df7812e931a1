/*
 * Holds the English privacy policy as data: a title, a summary and numbered sections whose bodies
 * are lists of sentences. `getLegalDocument` picks it for the locale 'en' and the type 'privacy'
 * and joins each body into one paragraph. `legalPlainText` then turns the result into the text for
 * the digest, so an edit of even one comma no longer matches the entry in contentDigests.json. The
 * operator's name, address and contact are inserted when the module loads, which means that a
 * change to those constants changes this text and its digest as well.
 */
import type { LegalText } from '../legalText';
import {
  LEGAL_BUSINESS_ADDRESS,
  LEGAL_ENTITY_NAME,
  LEGAL_PRIVACY_CONTACT_EMAIL,
} from '../operator';

/**
 * Each body entry must end with its own punctuation and without a space, because
 * `getLegalDocument` puts one space between entries; the three of section 1 become one paragraph.
 * Section numbers are typed by hand. Section 8 refers to section 5 and section 9 to section 4, so
 * inserting or moving a section means correcting headings and these references. Periods such as 7
 * years, 40 days or 30 minutes are plain words that no constant supplies, so they must be edited
 * here when the practice changes. The contact address in sections 1 and 10 comes from one
 * constant.
 */
export const privacy: LegalText = {
  title: 'Privacy Policy',
  summary:
    'This policy, which is also our personal information collection statement, explains which personal data Tarnova collects and why, who receives it, how long it is kept, and which choices and rights you have.',
  sections: [
    {
      heading: '1. Who is responsible for your data',
      body: [
        `${LEGAL_ENTITY_NAME}, ${LEGAL_BUSINESS_ADDRESS} (“we”, “us”), decides how and why the personal data described here is used and is the data user under the Personal Data (Privacy) Ordinance of Hong Kong.`,
        `For every question about your data, write to our privacy contact at ${LEGAL_PRIVACY_CONTACT_EMAIL}.`,
        'A coach who accepts your order is responsible for the data that the coach keeps outside Tarnova in order to give the lesson.',
      ],
    },
    {
      heading: '2. Data we collect',
      body: [
        'Account: your email address or phone number, your password in a protected form that cannot be read back, your role, name, picture, language and settings.',
        'Bookings: the contact name, phone number and email address, the number of adults and children, the resort, times and lesson type, and your notes to the coach, which may contain health information if you choose to write it there.',
        'Payments: amounts, currencies, payment method, status and refunds; full card numbers go directly to the payment provider and never reach us.',
        'Communication: messages, pictures, reviews, reports, disputes with their evidence, and requests to our support.',
        'Coaches: legal name, type and number of an identity document, certificates, public profile with photos and videos, prices, availability, earnings and payout accounts.',
        'Activity: saved coaches, points and invitations.',
        'Technical data: IP address, device and app version, the identifier for push notifications, times of requests, and error codes without any message content.',
        'We do not read your device’s location.',
      ],
    },
    {
      heading: '3. Where the data comes from',
      body: [
        'Most of it comes from you, when you register, book, teach, write to someone or change your settings, and from the device that you use.',
        'Some of it comes from others: from the person who books a lesson for you, from your coach or student in messages, reviews and reports, from a friend whose invitation you accepted, and from the payment provider, which tells us whether a payment succeeded.',
        'If you give us data about another person, such as a child or a fellow rider, make sure that you are entitled to, and show them this policy.',
      ],
    },
    {
      heading: '4. Why we use it and which data is required',
      body: [
        'We use the data to run your account, to help you find, book and give lessons, to take payments, make refunds and pay coaches, to pass on messages, to check the identity and the certificates of coaches, to settle disputes, to prevent fraud and abuse, to keep the service working and to meet our legal obligations.',
        'Where the law asks for a legal basis, it is the contract with you, a legal obligation, our legitimate interest in a safe and reliable marketplace, or your consent where we ask for it.',
        'Some data is required: without an email address or phone number you cannot have an account, without contact details you cannot book a lesson, without identity details and certificates you cannot teach, and without the details of a payout account you cannot withdraw earnings by bank transfer.',
        'Everything else is voluntary, and leaving it out has no disadvantage beyond the function that needs it.',
      ],
    },
    {
      heading: '5. Who receives it',
      body: [
        'The coach of your order receives your name, the lesson details, your notes and the contact details that the lesson requires; students see a coach’s public profile and reviews, but never identity documents or payout accounts.',
        'These providers process data for us: Supabase (database, sign-in and file storage), Stripe (payments), Expo and Google Firebase Cloud Messaging (push notifications), and companies that host our website and deliver our emails and text messages.',
        'Alipay receives the payment data if you choose to pay with it, and banks receive what a payout to a coach requires.',
        'If you open the page of a coach with a video, or play the video, YouTube or Bilibili receives the technical data that this requires.',
        'We also disclose data to authorities, courts, insurers and professional advisers where the law requires it or a claim makes it necessary, and to a successor that takes over the service and remains bound by this policy.',
        'We do not sell personal data.',
      ],
    },
    {
      heading: '6. Processing across borders',
      body: [
        'We are based in Hong Kong, lessons take place mainly in Japan, and some of our providers work in the United States and in other places, so your data is also processed outside the place where you live.',
        'We pass on only what the purpose requires, bind our providers by contract to protect the data and to use it for our purposes only, and follow the transfer rules of the law that applies to you, including a separate consent where that law asks for one.',
      ],
    },
    {
      heading: '7. Service messages and direct marketing',
      body: [
        'We send you the messages that belong to the service: about bookings, payments, refunds, disputes, payouts and the security of your account.',
        'These emails cannot be switched off; push notifications are sent only if you allow them.',
        'Emails with promotions, offers and product updates about Tarnova are sent only if you have agreed to them in the settings; for these we use your name, your email address and your language.',
        'You can withdraw that consent at any time and free of charge, in the settings or by writing to our privacy contact.',
        'We do not give your data to others for their own marketing.',
      ],
    },
    {
      heading: '8. Cookies, SDKs and device storage',
      body: [
        'The app stores your sign-in, settings, drafts, search history, recently viewed coaches, and copies of messages and pictures on your device, so that it works quickly and without a connection.',
        'Our website uses the cookies and browser storage that sign-in, security and your settings require.',
        'The app contains software components (SDKs) of the providers named in section 5 for sign-in, payments and notifications, and the players of YouTube and Bilibili, which may set cookies of their own when you play a video.',
        'It contains no advertising SDK and does not follow you across other apps or websites.',
        'You remove the stored data from the device by clearing the app’s storage or uninstalling the app.',
      ],
    },
    {
      heading: '9. Retention and deletion',
      body: [
        'We keep personal data for as long as your account exists and the purposes of section 4 require it.',
        'When you delete your account, we delete or anonymize your profile, your settings and your saved coaches.',
        'Records of orders, payments, refunds, disputes, payouts and legal acceptances, and the records of a coach’s identity and qualification checks, are kept for up to 7 years after the transaction or the last lesson, as accounting and tax law and the handling of claims require, and are used for nothing else.',
        'Copies in backups are overwritten on a regular schedule.',
        'A copy of your data that you export in the app is removed from the app’s storage after 30 minutes.',
      ],
    },
    {
      heading: '10. Access, correction and deletion',
      body: [
        'In the app you can view and change your profile, export your data and delete your account.',
        `You can also write to ${LEGAL_PRIVACY_CONTACT_EMAIL} to ask whether we hold data about you, to receive a copy, to have data corrected or deleted, to object to a use, or to withdraw a consent for the future.`,
        'We may ask you to prove your identity, and we answer within 40 days, or sooner if the law that applies to you sets a shorter time.',
        'Requests are free of charge, unless the law allows a fee and we have told you the amount beforehand.',
        'You can also complain to the Privacy Commissioner for Personal Data in Hong Kong or to the data protection authority of the place where you live.',
      ],
    },
    {
      heading: '11. Children',
      body: [
        'Only adults may open an account.',
        'Data about a child comes from the parent or guardian who books the lesson, and is limited to what the coach needs for a safe lesson, such as age, level and health information relevant to it.',
        'We use it for that lesson and for any claim arising from it, and never for marketing.',
        'If we learn that a child has opened an account, we close it and delete the data that we are not obliged to keep.',
      ],
    },
    {
      heading: '12. Security and incidents',
      body: [
        'We protect data with encrypted connections, access limited to those who need it, protected storage of sign-in data on your phone, and payout account numbers that are masked once saved.',
        'No system is completely secure.',
        'If an incident is likely to harm you, we inform you and the competent authorities without undue delay and tell you what you can do.',
      ],
    },
    {
      heading: '13. Changes and language',
      body: [
        'When we change this policy, we publish it with a new version and effective date, and we ask for your acceptance again if the change is material.',
        'Data that we already hold is used for a new purpose only if the law allows it or you have agreed.',
        'The English text is the original; if a translation differs from it, the English text applies, unless the law gives effect to the language in which you accepted this policy.',
      ],
    },
  ],
};
