/** Contacts are stored in capitals; nobody writes their name that way. */
export function readable(name = ''): string {
  if (name !== name.toLocaleUpperCase() || name === name.toLocaleLowerCase()) return name;
  return name
    .toLocaleLowerCase()
    .replace(
      /(^|[\s'-])(\p{L})/gu,
      (_all, before: string, letter: string) => before + letter.toLocaleUpperCase(),
    );
}

const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLocaleLowerCase();

/** Whether a name holds what somebody types, with or without accents. */
export const isNamed = (name: string | undefined, search: string): boolean =>
  plain(name ?? '').includes(plain(search.trim()));
