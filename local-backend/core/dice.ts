import { createHash } from 'node:crypto';

/** Chance that falls the same way each time for the same seed. */
export class Dice {
  #state: number;

  constructor(seed: string) {
    this.#state = createHash('sha256').update(seed).digest().readInt32LE();
  }

  /** From 0 up to 1, which it never reaches. */
  roll(): number {
    this.#state = (this.#state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(this.#state ^ (this.#state >>> 15), 1 | this.#state);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }

  /** A whole number, both ends included. */
  between(lowest: number, highest: number): number {
    return lowest + Math.floor(this.roll() * (highest - lowest + 1));
  }

  pick<Choice>(choices: readonly Choice[]): Choice {
    const choice = choices[this.between(0, choices.length - 1)];
    if (choice === undefined) throw new Error('There is nothing to pick from.');
    return choice;
  }

  /** Gives the choices in a random order, and none again before all had their turn. */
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
