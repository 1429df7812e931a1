/*
 * Fills the list with generated coaches, each a copy of a randomly picked known coach with a new
 * id, name, price, look and review figures.
 */
import { Dice } from '../../core/Dice';
import { LOOKS } from '../../drawings/portrait';
import { type Coach, coachId } from './coach';

const SIZE = 5000;

const GIVEN_NAMES =
  'Aiko Ana Ben Carla Chloe Daniel Elena Felix Grace Haruto Ines Jonas Kaito Leo Mei Noah Olga Paul Rina Sho Tom Uta Vera Wei Yuna Zoe';
const FAMILY_NAMES =
  'Abe Baker Chen Dubois Evans Fischer Garcia Hayashi Ito Jensen Kato Lin Meyer Novak Okada Park Quinn Rossi Sato Tanaka Ueda Vogel Wang Xu Yamada Zhang';

/** Creates variations of the other sample coaches, up to 5,000 coaches in all. */
export function crowd(known: Coach[]): Coach[] {
  // One Dice serves the whole crowd, so adding or moving a draw shifts the results of those after
  // it.
  const dice = new Dice('crowd');
  const [givenNames, familyNames] = [GIVEN_NAMES.split(' '), FAMILY_NAMES.split(' ')];
  return Array.from({ length: SIZE - known.length }, (_, index) => {
    const model = dice.pick(known);
    // A roll of 0 gives 70% of the model's price, and 0.5 gives exactly that price. A group price
    // is kept as it is.
    const price = model.prices.private * (0.7 + dice.roll() * 0.6);
    // Fields not replaced below, such as `resorts` and `styles`, are the same objects as the
    // model's, so assign new ones instead of editing them in place.
    return {
      ...model,
      id: coachId(1000 + index),
      name: `${dice.pick(givenNames)} ${dice.pick(familyNames)}`,
      years: dice.between(1, 30),
      prices: { ...model.prices, private: Math.round(price) },
      look: {
        skin: dice.pick(LOOKS.skin),
        hair: dice.pick(LOOKS.hair),
        cut: dice.pick(LOOKS.cut),
        wear: dice.pick(LOOKS.wear),
        jacket: dice.pick(LOOKS.jacket),
        backdrop: dice.pick(LOOKS.backdrop),
      },
      reviews: { count: dice.between(0, 12), typical: 8 + dice.roll() * 1.9 },
    };
  });
}
