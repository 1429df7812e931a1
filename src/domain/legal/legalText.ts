/** A document as it is written: a section's body is one paragraph, here a sentence a line. */
export interface LegalText {
  title: string;
  summary: string;
  sections: readonly { heading: string; body: readonly string[] }[];
}
