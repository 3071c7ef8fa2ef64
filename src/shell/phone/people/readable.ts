/** Between names these stay small: "Praça da Fonte", "Feito à Mão". */
const SMALL = /^(d[aeo]s?|del|e|y|às?|aos?|em|com|con|of|the|and)$/;

/** Words, but for the one letter after an apostrophe: "Grace’s Stall". */
const WORDS = /(?<!\p{L}['’](?=\p{L}(?!\p{L})))\p{L}+/gu;

/** Contacts and rooms are stored in capitals; nobody writes names that way. */
export function readable(name = ''): string {
  if (name !== name.toLocaleUpperCase() || name === name.toLocaleLowerCase()) return name;
  return name
    .toLocaleLowerCase()
    .replace(WORDS, (word, at: number) =>
      at > 0 && SMALL.test(word) ? word : word[0]!.toLocaleUpperCase() + word.slice(1),
    );
}
