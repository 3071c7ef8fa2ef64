const LETTER = String.raw`[\p{Script=Arabic}\p{Script=Hebrew}\p{Script=Syriac}\p{Script=Thaana}\p{Script=Nko}]`;
const APART = String.raw`[^\p{Script=Latin}\n:·×/]`;
/** Words that are read from the right, with what stands between them. */
const FROM_THE_RIGHT = new RegExp(String.raw`${LETTER}(?:${APART}*${LETTER})?\p{M}*`, 'gu');

/** A name or an hour may end with a stop of its own, as "Ltda." and "3 p. m." do, where the sentence sets one too. */
const ENDED_TWICE = /(?<!\.)([.!?…])\.(?=\s|$)/g;

/** What costs or holds one of them only is written like the others: "custa 1 zintels". */
const ONE_OF_SEVERAL = /(?<![\d.,])(1 zintel)s\b/gi;

/**
 * A sentence of ours that holds somebody's words. Those that are read from the right would take the numbers beside them
 * along, and "بيت · 85 Zintels" would begin with its price: marks that nobody sees keep them to themselves.
 */
export const inOrder = (sentence: string): string =>
  sentence.replace(ENDED_TWICE, '$1').replace(ONE_OF_SEVERAL, '$1').replace(FROM_THE_RIGHT, '\u2068$&\u2069');
