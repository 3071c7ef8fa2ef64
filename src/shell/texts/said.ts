import type hostPhrases from './host-phrases';
import type thingsPhrases from './things-phrases';

type Filled<Text extends string> = Text extends `${infer Before}{}${infer After}`
  ? `${Before}${string}${Filled<After>}`
  : Text;

/** A phrase of the books, with anything in the place of its `{}`. */
export type KnownPhrase = Filled<(typeof hostPhrases | typeof thingsPhrases)[number][0]>;

/**
 * A sentence that travels in records too, in Portuguese: the compiler refuses one that the phrase books lack, which
 * would stay Portuguese for everybody. What is said here alone has a key instead.
 */
export const said = (phrase: KnownPhrase): string => phrase;
