/**
 * The source of a document. The body of a section is one paragraph, written as a list of sentences.
 */
export interface LegalText {
  title: string;
  summary: string;
  sections: readonly { heading: string; body: readonly string[] }[];
}
