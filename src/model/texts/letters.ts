const segments = new Intl.Segmenter();

/** Letters as people count them: with its accents each is one, and so is an emoji made of several signs. */
export const lettersOf = (text: string): string[] =>
  Array.from(segments.segment(text), ({ segment }) => segment);

/** What stands for somebody who has no picture. */
export function initialOf(name: string): string {
  const [first] = segments.segment(name.trim());
  return first?.segment.toLocaleUpperCase() ?? '';
}

/** As much of a text as a field holds. No letter is cut in two: its halves would be no text. */
export function cut(text: string, most: number): string {
  if (text.length <= most) return text;
  const { index } = segments.segment(text).containing(most)!;
  return text.slice(0, index || most);
}

/** No accent tells these from the letters that people type for them. */
const ALIKE: Readonly<Record<string, string>> = {
  ...{ ß: 'ss', æ: 'ae', œ: 'oe', þ: 'th' },
  ...{ ł: 'l', ø: 'o', đ: 'd', ð: 'd', ı: 'i' },
};

/** What a text and a search for it have in common: "sofa" finds "Sofá", and "lodz" finds "Łódź". */
export const plain = (text = ''): string =>
  text
    .normalize('NFKD')
    .replace(/\p{M}/gu, '')
    .trim()
    .toLowerCase()
    .replace(/[ßæœþłøđðı]/g, (letter) => ALIKE[letter]!);

/** Whether there is nothing to be seen of a name: some signs are as wide as a space, others have no width. */
export const isBlank = (name: string): boolean => !/[^\s\p{DI}\p{Cc}\u2800]/u.test(name);
