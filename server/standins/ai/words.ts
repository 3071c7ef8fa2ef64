import type { Language } from '../../../src/model/user';

/** Words that tell a language from the other two and say nothing about the subject. */
const SMALL: Record<Language, string> = {
  pt: 'o a os as um uma e é do da dos das no na nos nas em para pra com que qual quais quem onde como quando quanto por não sim você vocês eu me meu minha seu sua isso isto aqui ali lá tem ter tá está estou são ser foi vai vou mais muito oi olá obrigado obrigada tudo bem bom boa ele ela mas ou se já faz fazer posso pode quero gosta sobre consigo conseguir',
  es: 'el la los las un una y es del al en para con qué que cuál cuáles quién dónde donde cómo como cuándo cuánto por no sí tú usted yo me mi tu su eso esto aquí ahí allá hay tiene tener está estoy son ser fue va voy más muy hola gracias todo bien bueno buena él ella pero o si ya hace hacer puedo puede quiero gusta sobre hacia eres consigo conseguir',
  en: 'the a an and is of in on at to for with that what which who where how when why by not yes you i me my your it this that here there has have are am was be do does did can could would go going more very hi hello thanks thank everything good he she but or if already want like about tell know whats whos im its dont get find',
};

const small = Object.fromEntries(
  Object.entries(SMALL).map(([language, words]) => [language, new Set(words.split(' '))]),
) as Record<Language, Set<string>>;
const anySmall = new Set(Object.values(small).flatMap((words) => [...words].map(folded)));

/** Without accents, in small letters. */
export function folded(text: string): string {
  return text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
}

const wordsIn = (text: string): string[] =>
  text
    .toLowerCase()
    .replace(/['’]/g, '')
    .match(/[\p{L}\p{N}]+/gu) ?? [];

/** The language of a sentence; undefined when it could be any of them. */
export function languageIn(text: string): Language | undefined {
  const words = wordsIn(text);
  const score = (language: Language) => words.filter((word) => small[language].has(word)).length;
  const signs: Record<Language, RegExp> = { pt: /[ãõç]|nh|lh|ê/i, es: /[ñ¿¡]|ción\b/i, en: /\bth|ing\b|w/i };
  const ranked = (['pt', 'es', 'en'] as const)
    .map((language) => ({ language, points: score(language) + (signs[language].test(text) ? 1.5 : 0) }))
    .sort((a, b) => b.points - a.points);
  return ranked[0]!.points > ranked[1]!.points ? ranked[0]!.language : undefined;
}

/** The words that say what a sentence is about. */
export const subjectsOf = (text: string): string[] =>
  wordsIn(text)
    .map(folded)
    .filter((word) => !anySmall.has(word) && (word.length > 2 || /\d/.test(word)));

/** From 0 to 1: the same word, one of its family, or a slip of the finger. */
export function likeness(a: string, b: string): number {
  if (a === b) return 1;
  const shorter = Math.min(a.length, b.length);
  if (shorter < 4) return 0;
  let same = 0;
  while (same < shorter && a[same] === b[same]) same++;
  if (same >= Math.max(4, Math.ceil(Math.max(a.length, b.length) * 0.6))) return 0.85;
  return isSlip(a, b) && (shorter > 4 || sameLetters(a, b)) ? 0.7 : 0;
}

const sameLetters = (a: string, b: string) => [...a].sort().join() === [...b].sort().join();

/** One letter too many, too few, wrong, or two that changed places. */
function isSlip(a: string, b: string): boolean {
  if (Math.abs(a.length - b.length) > 1) return false;
  let at = 0;
  while (a[at] === b[at]) at++;
  const rest = (text: string, from: number) => text.slice(from);
  const swapped = a[at] === b[at + 1] && a[at + 1] === b[at] && rest(a, at + 2) === rest(b, at + 2);
  return (
    swapped ||
    rest(a, at + 1) === rest(b, at + 1) ||
    rest(a, at) === rest(b, at + 1) ||
    rest(a, at + 1) === rest(b, at)
  );
}
