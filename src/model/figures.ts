import { isGuest } from './ids';
import type { UserRecord } from './user';

/** The people who come with the platform. The first man's drawn sheet is `h0`, the first woman's `m0`, and so on. */
const people = {
  M: ['leo', 'kenji', 'malik', 'rui', 'bruno'],
  F: ['maya', 'amara', 'sofia', 'noor', 'ingrid'],
} as const;

/** All of them, as one chooses among them. */
export const platformPeople = Object.values(people)
  .flat()
  .map((id) => ({
    id,
    name: id.charAt(0).toUpperCase() + id.slice(1),
    portrait: `/assets/people/${id}.jpg`,
    model: `avatars/people/${id}.glb`,
  }));

/** Whether an address leads to a sheet in the platform's own form: that of these people, or of a figure somebody made. */
export const isFigureSheet = (address: string | undefined) =>
  /\bavatars(?:\/|%2F)(?:[hm]\d|(?:guest|neighbour)s(?:\/|%2F)\w+)\.png|\buserprofile(?:\/|%2F)[^/%]+(?:\/|%2F)avatar(?:\/|%2F)(?:avatar\w*|dressed-\d+)\.png/.test(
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

/** How every figure moves. */
export const CLIPS = 'avatars/animations/clips.glb';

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

/** Every other one is a woman. */
export const sexOfGuest = (uid: string): 'M' | 'F' => (Math.abs(Number(uid)) % 2 ? 'F' : 'M');

/**
 * Who signs up looks like a guest, and not like somebody who belongs to the rooms: as the guest they were, where that
 * goes with who they are.
 */
export function newcomerFigure(sex: 'M' | 'F', guest?: string): ReturnType<typeof guestFigure> {
  const isOwn = guest !== undefined && isGuest(guest) && sexOfGuest(guest) === sex;
  return guestFigure(
    isOwn ? guest : String(2 * Math.floor((Math.random() * GUESTS) / 2) + Number(sex === 'F')),
  );
}
