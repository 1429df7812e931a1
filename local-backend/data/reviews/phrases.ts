/** What reviews in one language are put together from; any parts of it fit each other. */
export interface Phrases {
  names: string[];
  openings: string[];
  details: string[];
  endings: string[];
  /** Whole reviews of somebody who was not quite happy. */
  doubts: string[];
  thanks: string[];
  apologies: string[];
  /** What stands between two sentences. */
  gap: string;
}
