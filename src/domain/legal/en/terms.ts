/*
 * Supplies the English wording of the terms of service as one constant in the shape of LegalText:
 * a title, a summary and numbered sections whose bodies are lists of sentences. The company name,
 * address, site and support address come from the operator module and are inserted when this
 * module loads, so a change there changes this text too. Any change of wording, punctuation or
 * sentence order changes the digest that users accept, so it needs a new digest and, as
 * legalPolicy.ts asks, a new policy version.
 */
import type { LegalText } from '../legalText';
import {
  LEGAL_BUSINESS_ADDRESS,
  LEGAL_ENTITY_NAME,
  LEGAL_SITE_URL,
  LEGAL_SUPPORT_EMAIL,
} from '../operator';

/**
 * The tests for the legal documents limit how this text can be edited. Each heading starts with
 * its position, so the first is "1. " and the twelfth "12. ", and the other languages need the
 * same number of sections. Each paragraph ends with a full stop and has no double spaces. Section
 * 6 refers to section 7 by number, so renumbering means correcting that sentence as well.
 * Deadlines such as 24 hours, 48 hours and 3 days are plain words here, not linked to any
 * constant, and must be kept in step with the booking rules by hand.
 */
export const terms: LegalText = {
  title: 'Terms of Service',
  summary:
    'These terms govern how you use Tarnova to book, give and pay for ski and snowboard lessons, and say who is responsible for what.',
  sections: [
    {
      heading: '1. Tarnova and who contracts with whom',
      body: [
        `Tarnova is operated by ${LEGAL_ENTITY_NAME} (“we”, “us”) and is offered in the Tarnova app and at ${LEGAL_SITE_URL}.`,
        'It is a marketplace where students find, book and pay independent ski and snowboard coaches.',
        'These terms are a contract between you and us.',
        'The contract for a lesson is made between the student who books it and the coach who accepts the order; we are not a ski school, do not employ the coaches and are not a party to that contract.',
        'It consists of the details of the order, the cancellation policy saved with the order and these terms.',
        'We take the student’s payment on the coach’s behalf, so what you have paid to us counts as paid to the coach.',
      ],
    },
    {
      heading: '2. Electronic agreement',
      body: [
        'You accept these terms electronically when you register, when you book a lesson and when you apply to become a coach.',
        'For each acceptance we record the policy version, the language, the content digest of the text (a fingerprint that proves which text you saw), the time, the surface on which you accepted, such as the registration or the booking screen, and the context of the transaction, such as the order.',
        'Every document shows its version, its effective date and the beginning of its digest under the title.',
        'If we change these terms materially, we ask you to accept the new version; until you do, you cannot place new bookings or applications.',
        'An existing order stays under the version that was accepted for it, unless the law requires otherwise.',
      ],
    },
    {
      heading: '3. Accounts, age and minors',
      body: [
        'You must be at least 18 years old to open an account.',
        'A parent or legal guardian may book lessons for a minor; that adult is the contracting party, accepts these terms and the risk notice (the “High-risk Sports Liability Disclaimer”) for the child, and tells the coach the child’s age and everything else that a safe lesson requires.',
        'Give correct details and keep them up to date.',
        'Keep your password and your verification codes to yourself, and tell us at once if you suspect that somebody else is using your account.',
        'You are responsible for what is done through your account, unless it happened through no fault of yours.',
      ],
    },
    {
      heading: '4. Coaches and where lessons take place',
      body: [
        'Coaches work independently and decide which lessons they offer, when, and at what price within the range for their approved level.',
        'Before a coach can be booked, we check the identity details and the certificates that the coach has submitted; this check does not guarantee the quality or the outcome of a lesson.',
        'Coaches must hold the qualifications, the visa or work authorization and the permissions that the law and the resort require, and they confirm this each time they accept an order.',
        'They must describe themselves truthfully, arrive on time, teach with the care that the age, level and condition of their students call for, and pay their own taxes.',
        `Coaches also accept the Coach Services Agreement, which is published at ${LEGAL_SITE_URL}/en/legal/coach-onboarding-agreement.`,
        'At launch, lessons take place at ski resorts in Japan, and elsewhere only where the app offers them for booking; lesson times are given in the resort’s local time.',
      ],
    },
    {
      heading: '5. Bookings and prices',
      body: [
        'When you place an order, the chosen time is held for you until the payment deadline shown in the order; if you have not paid by then, the order closes and you owe nothing.',
        'Once you have paid, the coach accepts or declines the order, at the latest 24 hours before the lesson starts.',
        'The lesson is agreed when the coach accepts it; if the coach declines or does not answer in time, the order is cancelled and you are refunded in full.',
        'Coaches set their hourly prices in Japanese yen.',
        'Before you pay, the app shows the total for your riders and hours, any points deduction, and the amount and currency that will be charged.',
        'Prices shown in another display currency are approximate and serve for comparison only.',
        'Unless the order says otherwise, the price covers the teaching only, not lift passes, equipment, transport, meals or insurance.',
      ],
    },
    {
      heading: '6. Payment, settlement and points',
      body: [
        'You can pay by card or with Alipay; our payment provider Stripe processes the payment, and your bank or Alipay may apply its own exchange rate and charges.',
        'Pay only through Tarnova: payments made outside it are not protected by the rules on refunds and disputes in section 7.',
        'After a lesson is completed, its price less the platform service fee is credited to the coach’s wallet; the coach sees the expected earnings before accepting the order.',
        'Coaches can withdraw their available balance to an account held in their own name or, where offered, collect it in cash; any fee and the estimated payout are shown before the request is sent, and the amount is frozen until it has been paid out or returned.',
        'Points earned on Tarnova reduce the price of later bookings, up to the limit shown for each booking; they do not reduce what the coach earns.',
        'Points are not money, cannot be withdrawn, sold or transferred, and expire on the date shown in the app.',
      ],
    },
    {
      heading: '7. Cancellation, rescheduling, refunds and disputes',
      body: [
        'Every order states its free-cancellation deadline, which follows from the coach’s cancellation policy; moving the lesson to an earlier time brings it forward, and moving it to a later time does not change it.',
        'If you cancel before that deadline, you are refunded in full.',
        'Once the deadline has passed and the coach has accepted the order, a cancellation for reasons of your own is not refunded; the app then does not cancel the order, but points you to rescheduling or to our support.',
        'As long as the coach has not accepted the order, you can still cancel it; before you confirm a cancellation, the app shows how much money and how many points you get back.',
        'You can reschedule each order once, free of charge, also after that deadline; of several lessons you can move all or only some, and you have to ask for the new time at the latest 24 hours before the first lesson starts.',
        'The change needs the coach’s approval: if the coach declines or does not answer in time, the original time stands, and until the coach has answered you can still cancel as described above.',
        'The hours that you have booked keep their price, and only additional hours cost what the coach asks at that time; the app shows the new price before you send the request, the new time is confirmed once you have paid the difference by the deadline shown in the order, and until then you can keep the original time.',
        'Refunds go to the original payment method, and points go back to your points balance; payment providers usually need 5–10 business days.',
        'An order counts as completed when you confirm it, which you can do once its last lesson has begun, or, without your confirmation, 3 days after that lesson ended; until then you can report a problem in the order, for example if the coach did not appear or if the lesson could not be given because the slopes were closed.',
        'The coach can agree to refund you or explain why not; if the coach disagrees or has not answered after 48 hours, our team takes over, hears both sides and decides on the payment.',
        'Our decision does not take away your right to go to court or to a consumer body.',
      ],
    },
    {
      heading: '8. Messages and conduct',
      body: [
        'Use messages to ask about lessons and to arrange them.',
        'Do not send contact details, links or requests for payment outside the platform, and do not harass, deceive, discriminate against or endanger anyone.',
        'Messages are checked automatically for such content and may be held back; if you think that a message was held back by mistake, you can tell us in the app.',
        'You can report or block another user; the messages that an active booking needs remain possible.',
        'When something is reported, we keep the messages and pictures that the review requires.',
      ],
    },
    {
      heading: '9. Reviews and content',
      body: [
        'After a completed lesson the student can publish one review and edit it for 30 days.',
        'Reviews must be honest and based on the lesson itself; points for a review never depend on the rating.',
        'The overall rating, the tags and the written review are public, and so is the coach’s reply.',
        'You keep your rights in what you write and upload, and you allow us, free of charge and for as long as it is on Tarnova, to store it, to show it and to adapt its format in order to run and present the marketplace.',
        'Upload only what you are entitled to share, and show other people, children above all, only with their consent or that of their guardian.',
        'We remove content that breaks the law or these terms and tell you why, unless the law forbids us to.',
      ],
    },
    {
      heading: '10. Suspension, termination and records',
      body: [
        'You can delete your account in the app at any time, once your orders, refunds, disputes, withdrawals, wallet balance and support requests have been settled.',
        'Deletion takes effect at once, cannot be undone, and ends your claim to any remaining points.',
        'We may restrict or suspend an account and hold back funds that have not been settled if there is good reason to suspect fraud, deals outside the platform, danger to others or another serious or repeated breach of these terms.',
        'We do no more than the case requires, give you the reason and the opportunity to respond, and release what you are entitled to as soon as the case is closed, unless the law forbids it.',
        'We keep records of orders, payments and acceptances as described in the privacy policy.',
      ],
    },
    {
      heading: '11. Responsibility and your rights',
      body: [
        'The coach is responsible for the lesson; we are responsible for running the marketplace with reasonable care, including the checks that we make and the payments that we take.',
        'Snow sports carry risks that nobody can remove; the risk notice describes them.',
        'We are not liable for events beyond our reasonable control, nor for losses that neither you nor we could foresee when the order was placed.',
        'Nothing in these terms excludes or limits liability for death or personal injury caused by negligence, for fraud, for intent or gross negligence, or for anything else for which the law does not allow liability to be excluded or limited.',
        'Nor do these terms take away the rights that the law gives you as a consumer, including any statutory right to withdraw from a contract concluded at a distance.',
      ],
    },
    {
      heading: '12. Law, notices and language',
      body: [
        'These terms are governed by the law of the Hong Kong Special Administrative Region, and its courts may decide disputes about them.',
        'If you are a consumer, you keep the protection of the mandatory law of the place where you live, and you may also go to the courts there.',
        `You can reach us at ${LEGAL_SUPPORT_EMAIL} or by post at ${LEGAL_BUSINESS_ADDRESS}; we send notices to you in the app or to the email address or phone number of your account.`,
        'If a provision of these terms is invalid, the others remain in force.',
        'The English text is the original; if a translation differs from it, the English text applies, unless the law gives effect to the language in which you accepted these terms.',
      ],
    },
  ],
};
