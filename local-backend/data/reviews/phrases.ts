/** The parts of which sample reviews in one language are composed. All combinations make sense. */
export interface Phrases {
  names: string[];
  openings: string[];
  details: string[];
  endings: string[];
  /** Complete reviews of a learner who was less satisfied. */
  doubts: string[];
  thanks: string[];
  apologies: string[];
  /** The separator between two sentences. */
  gap: string;
}
