import { isBanned, type Grounds, type Person } from './rights';
import { cellCapacity, gridOf, placesIn, type RoomRecord } from './room';

/** Somebody before a room, and all that rules may ask about them. */
export interface Entry {
  readonly person: Person;
  /** Undefined when there is none. */
  readonly room: Partial<RoomRecord> | undefined;
  /** The room's event, company and plot, and the platform's own event. */
  readonly grounds: Omit<Grounds, 'room'>;
  /** They edit the room, or carry its key. */
  readonly runsIt: boolean;
  /** They were let in through a locked door, or only come up to it: there they ring. */
  readonly passesLock?: boolean;
  /** How many others stand where they would. Nobody is counted for those who were inside a moment ago. */
  readonly others?: number;
}

/**
 * Who stays outside, and why. The first that holds is what they are told (`src/shell/texts/kept-out.ts`): what being let
 * in through a locked door excuses from stands behind `locked`.
 */
const RULES = {
  missing: ({ room }) => !room,
  banned: ({ person, grounds }) => isBanned(person, grounds),
  locked: (entry) => Boolean(entry.room?.locked) && !entry.passesLock && !entry.runsIt,
  full: (entry) => isFull(entry.room ?? {}, entry.others ?? 0) && !entry.runsIt,
} satisfies Record<string, (entry: Entry) => boolean>;

export type KeptOut = keyof typeof RULES;

/** Why somebody may not come into a room; undefined when they may. Doors, links, map, phone and server ask here. */
export const whyKeptOut = (entry: Entry): KeptOut | undefined =>
  (Object.keys(RULES) as KeptOut[]).find((why) => RULES[why](entry));

/** Whether so many people leave no place in a part of a room's grid. Where one is alone, nobody is in the way. */
export const isFull = (room: Partial<RoomRecord>, people: number): boolean =>
  placesIn(room) > 0 && people >= Math.max(1, cellCapacity(gridOf(room)));
