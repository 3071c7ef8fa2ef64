import type { Language } from './user';

/** The number that somebody has typed, with the comma or the point of their language; NaN for what is none. */
export function numberFrom(typed: string): number {
  const text = typed.trim().replace(',', '.');
  return text === '' ? NaN : Number(text);
}

/** An amount of money: nobody writes three decimals there, so "1.000" and "1,000" are a thousand. */
export function amountFrom(typed: string): number {
  const isGrouped = /^[1-9]\d{0,2}([.,]\d{3})+([.,]\d{1,2})?$/.test(typed.trim());
  return numberFrom(isGrouped ? typed.replace(/[.,](?=\d{3})/g, '') : typed);
}

const LIMITS = {
  pt: ['Escreva um número.', 'No mínimo', 'De', 'a'],
  es: ['Escribe un número.', 'Como mínimo', 'De', 'a'],
  en: ['Write a number.', 'At least', 'From', 'to'],
} as const;

/** What is wrong with a typed number; undefined within the limits. */
export function numberFault(
  typed: number,
  min = -Infinity,
  max = Infinity,
): Readonly<Record<Language, string>> | undefined {
  if (typed >= min && typed <= max) return undefined;
  const said = (language: Language) => {
    const [none, least, from, to] = LIMITS[language];
    const [low, high] = [min, max].map((limit) => limit.toLocaleString(language));
    if (Number.isNaN(typed)) return none;
    return max === Infinity ? `${least} ${low}.` : `${from} ${low} ${to} ${high}.`;
  };
  return { pt: said('pt'), es: said('es'), en: said('en') };
}
