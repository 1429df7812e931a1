/*
 * Holds the English risk notice as data in the same shape as the other legal texts, so
 * `getLegalDocument` can serve it for the locale 'en' and the type 'risk' without special
 * treatment. The text is entirely literal: its only import is a type, which is gone at run time,
 * and no operator constant can alter the wording. `getLegalConsentBundle` does not load this text;
 * a consent records only the digest, the version and the locale. The wording and its entry in
 * contentDigests.json therefore have to change together, or a stored hash would stand for a
 * different text.
 */
import type { LegalText } from '../legalText';

/**
 * The order of sections and sentences is the order on screen and in the digested text. With eight
 * sections, `legalPlainText` yields 18 paragraphs: the title, the summary, and eight headings each
 * followed by its body. Every entry is a complete sentence, since the entries of a body are joined
 * with a single space and nothing adds punctuation. The heading numbers are typed by hand, but no
 * sentence refers to a section by number, so moving one only means renumbering headings. The
 * emergency numbers in section 6 are literal text too and apply to Japan, as the sentence says.
 */
export const risk: LegalText = {
  title: 'High-risk Sports Liability Disclaimer',
  summary:
    'Skiing and snowboarding can cause serious injury or death; this notice describes the main risks and what you, your coach and Tarnova are each responsible for.',
  sections: [
    {
      heading: '1. Risks of skiing and snowboarding',
      body: [
        'Falls and collisions with other people, trees, lift towers, fences, rocks or objects hidden under the snow can cause broken bones, injuries to the head or spine, permanent disability and death.',
        'Further dangers are ice and changing snow, steep ground, tree wells, avalanches, getting on and off lifts, cold, altitude, strong sunlight and failing equipment.',
        'These risks remain even if everyone takes care; a lesson reduces them, but does not remove them.',
      ],
    },
    {
      heading: '2. Health and ability',
      body: [
        'Take part only if you are healthy enough for physical effort in the cold and in the mountains.',
        'Ask a doctor first if you are pregnant, have a heart, breathing or bone condition, have recently had an injury or an operation, or take medicine that affects your reactions.',
        'Before the lesson, tell your coach truthfully about your level, your experience and any condition that matters for your safety.',
        'Do not ski or snowboard under the influence of alcohol or drugs, and tell your coach at once if you feel unwell, exhausted or unsafe.',
      ],
    },
    {
      heading: '3. Equipment and the rules of resorts in Japan',
      body: [
        'Wear a helmet, goggles and warm, waterproof clothing, and use equipment that fits you, is in good order and has bindings adjusted by a qualified person.',
        'Follow the signs, the lift rules and the instructions of the resort’s staff and ski patrol.',
        'Keep to open runs and official gates: resorts in Japan can withdraw the lift pass of anyone who enters a closed area, and a search or rescue there may be charged to you.',
      ],
    },
    {
      heading: '4. Weather and choice of route',
      body: [
        'Weather, visibility, snow and avalanche danger can change within minutes.',
        'Your coach may change the route or the plan, or interrupt or end the lesson, if safety requires it; follow these decisions.',
        'You may always refuse a run that you do not feel ready for.',
        'Lessons off the prepared runs demand more: suitable ability, avalanche equipment and practice in using it, current information on conditions, and the registrations that the area requires.',
      ],
    },
    {
      heading: '5. Minors and groups',
      body: [
        'A parent or guardian decides whether a child is ready for the lesson, tells the coach the child’s age, level and health needs, agrees on where the child is handed over and collected, and can be reached throughout the lesson.',
        'In a group, keep your distance, stop only where the coach says and can see you, and do not leave without telling the coach.',
        'A coach cannot watch every student at every moment, and may exclude a person from an exercise or from the lesson if that person or others would be in danger.',
      ],
    },
    {
      heading: '6. Emergencies and insurance',
      body: [
        'In an emergency, alert the ski patrol of the resort first; in Japan, the number for ambulance and fire is 119 and for the police 110.',
        'Tell your coach about every accident, even if you feel fine, and inform us through support.',
        'Your coach may call for help on your behalf and give the rescuers the information that they need.',
        'The price of a lesson includes no insurance unless the order says so.',
        'Before you travel, take out insurance that covers snow sports, medical treatment, search and rescue, transport home and damage to others, and check whether it applies off the prepared runs; without it, you may have to bear high costs yourself.',
      ],
    },
    {
      heading: '7. What the coach and Tarnova are responsible for',
      body: [
        'The coach plans and leads the lesson and is responsible for teaching, supervision and decisions on the slope.',
        'The resort is responsible for its lifts, its runs and its warnings.',
        'Tarnova runs the marketplace, checks the documents that coaches submit, and handles bookings, payments and reports; it is not present at the lesson, does not direct it and cannot judge the conditions on the mountain.',
      ],
    },
    {
      heading: '8. Rights that you keep',
      body: [
        'By confirming this notice you state that you have read it and understand these risks.',
        'You do not give up any claim by doing so: liability for death or personal injury caused by negligence, for intent or gross negligence, and every other right that the law does not allow to be excluded remain in force against the coach, the resort and Tarnova.',
        'If you confirm this notice for a child, the child’s own rights remain as well.',
      ],
    },
  ],
};
