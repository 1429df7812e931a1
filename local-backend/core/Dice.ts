import { createHash } from 'node:crypto';

/** Random numbers that are the same in every run for the same seed. */
export class Dice {
  private state: number;

  constructor(seed: string) {
    this.state = createHash('sha256').update(seed).digest().readInt32LE();
  }

  /** A number from 0 (included) to 1 (excluded). */
  roll(): number {
    this.state = (this.state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(this.state ^ (this.state >>> 15), 1 | this.state);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }

  /** A whole number; both limits are included. */
  between(lowest: number, highest: number): number {
    return lowest + Math.floor(this.roll() * (highest - lowest + 1));
  }

  pick<Choice>(choices: readonly Choice[]): Choice {
    const choice = choices[this.between(0, choices.length - 1)];
    if (choice === undefined) throw new Error('There is nothing to pick from.');
    return choice;
  }

  /**
   * Returns a function that draws the choices in random order, and repeats none until all were
   * drawn.
   */
  deck<Choice>(choices: readonly Choice[]): () => Choice {
    let left: Choice[] = [];
    return () => {
      if (left.length === 0) left = [...choices];
      const choice = this.pick(left);
      left = left.filter((other) => other !== choice);
      return choice;
    };
  }
}
