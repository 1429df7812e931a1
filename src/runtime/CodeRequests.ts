import { monotonicNow } from '@/platform/clock';

/** For how long an unanswered request can explain that the next one is refused as too frequent. */
const EXPLAINS_REFUSAL_MS = 2 * 60_000;

/** The outcome of a request for a one-time code: "unanswered" if its response was lost. */
export type CodeRequestOutcome = 'sent' | 'too_often' | 'refused' | 'unanswered';

/** Knows whether a code is on its way, also when the response to its request was lost. */
export class CodeRequests {
  private unanswered: { readonly contact: string; readonly at: number } | undefined;

  /**
   * Returns whether the user can enter a code. A request that is refused as too frequent after an
   * unanswered one means that the unanswered one has sent a code.
   */
  hasSentCode(contact: string, outcome: CodeRequestOutcome): boolean {
    const { unanswered } = this;
    const isRepeated = unanswered?.contact === contact;
    if (outcome === 'unanswered') this.unanswered = { contact, at: monotonicNow() };
    else if (isRepeated) this.unanswered = undefined;
    if (outcome !== 'too_often') return outcome === 'sent';
    return isRepeated && monotonicNow() - unanswered.at < EXPLAINS_REFUSAL_MS;
  }
}
