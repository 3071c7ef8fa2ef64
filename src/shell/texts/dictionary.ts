import type { Language } from '../../model/user';

/** The texts of one subject: each key with its text in the three languages. */
export type Texts = Record<string, Record<Language, string>>;

/** The three dictionaries. A subject's texts join them when a screen that needs them is loaded. */
export const dictionary: Record<Language, Record<string, string>> = { pt: {}, es: {}, en: {} };

/** Returns the texts for `TextKey`, by which the compiler knows their keys. */
export function addTexts<Subject extends Texts>(texts: Subject): Subject {
  for (const [key, text] of Object.entries(texts)) {
    if (key in dictionary.en) throw new Error(`The text ${key} is written twice.`);
    for (const language of ['pt', 'es', 'en'] as const) dictionary[language][key] = text[language];
  }
  return texts;
}
