/** The people who come with the platform. The first man's drawn sheet is `h0`, the first woman's `m0`, and so on. */
const people = {
  M: ['leo', 'kenji', 'malik', 'rui', 'bruno'],
  F: ['maya', 'amara', 'sofia', 'noor', 'ingrid'],
} as const;

export const FIGURES = people.M.length;

/** Files of the storage in which one of the platform's own people is drawn and modelled. */
export function figure(sex: keyof typeof people, index: number): { sheet: string; model: string } {
  return {
    sheet: `avatars/${sex === 'M' ? 'h' : 'm'}${index}.png`,
    model: `avatars/people/${people[sex][index]}.glb`,
  };
}

/** Whether an address leads to one of these people's drawn sheets. */
export const isFigureSheet = (address: string | undefined) =>
  /\bavatars(?:\/|%2F)[hm]\d+\.png/.test(address ?? '');

/** A guest has no record to keep a look in: the id tells it, so that everybody sees the same one. */
export function guestFigure(uid: string): { sheet: string; model: string } {
  const number = Math.abs(Number(uid)) % (2 * FIGURES);
  return figure(number < FIGURES ? 'M' : 'F', number % FIGURES);
}
