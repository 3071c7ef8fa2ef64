import type { Language } from '../../model/user';

/** A phrase in Portuguese, Spanish and English. `{}` stands for a name or whatever else is put in. */
export type Phrase = readonly [pt: string, es: string, en: string];

const book: { pattern: RegExp; pt: string; es: string; en: string }[] = [];

/** Records spell this word without its accent; readers see it with one. */
const spelled = (pt: string) => pt.replaceAll('audio', 'áudio').replaceAll('Audio', 'Áudio');

/**
 * Adds phrases that have no key: what people ask each other travels in records, in Portuguese, and everybody reads it
 * in their own language.
 */
export function addPhrases<const Book extends readonly Phrase[]>(phrases: Book): Book {
  for (const [pt, es, en] of phrases) {
    const escaped = pt.replace(/[.*+?^$()|[\]\\]/g, String.raw`\$&`);
    book.push({ pattern: new RegExp(`^${escaped.replaceAll('{}', '(.+)')}$`, 's'), pt: spelled(pt), es, en });
  }
  return phrases;
}

/** The phrase in the reader's language; a text that is no known phrase stays as it is. */
export function phraseIn(language: Language, text: string): string {
  for (const { pattern, ...others } of book) {
    const found = pattern.exec(text);
    if (!found) continue;
    let next = 0;
    return others[language].replaceAll('{}', () => found[++next]!);
  }
  return text;
}
