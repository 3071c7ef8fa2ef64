import type { UserRecord } from './user';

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

/** Whether an address leads to a sheet in the platform's own form: that of these people, or of a figure somebody made. */
export const isFigureSheet = (address: string | undefined) =>
  /\bavatars(?:\/|%2F)[hm]\d+\.png|\buserprofile(?:\/|%2F)[^/%]+(?:\/|%2F)avatar(?:\/|%2F)(?:avatar\w*|dressed-\d+)\.png/.test(
    address ?? '',
  );

/** What changes in a record with another sheet: clothes that are worn come off this one from now on. */
export const inSheet = (
  { avatarConfig }: Pick<UserRecord, 'avatarConfig'>,
  avatar: string,
): Pick<UserRecord, 'avatar' | 'avatarConfig'> => ({
  avatar,
  ...(avatarConfig?.undressed && { avatarConfig: { ...avatarConfig, undressed: avatar } }),
});

/** Guests have figures of their own, which no character of a room wears. */
export const GUESTS = 24;

/**
 * A guest has no record to keep a look in: the number in the id tells it, so that everybody sees the same one. Numbers are
 * given so that guests who come after each other differ.
 */
export function guestFigure(uid: string): { sheet: string; model: string; portrait: string } {
  const number = Math.abs(Number(uid)) % GUESTS;
  return {
    sheet: `avatars/guests/${number}.png`,
    model: `avatars/guests/${number}.glb`,
    portrait: `/assets/people/guests/${number}.jpg`,
  };
}
