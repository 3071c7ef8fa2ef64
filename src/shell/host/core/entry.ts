import { documents } from '../../../catalogue';
import { arrivalIn, type Arrival } from '../../../model/arrival';
import { isFull, whyKeptOut, type KeptOut } from '../../../model/entry';
import { runsRoom, type Grounds } from '../../../model/rights';
import { cellAt, type RoomRecord } from '../../../model/room';
import { groundsAround } from '../../services/rights';
import type { Page } from '../../services/page';
import { KEPT_OUT } from '../../texts/kept-out';
import { countPeople } from '../presence/occupancy';

type Needs = Pick<Page, 'backend' | 'state'>;

/**
 * Whether the user gets into another room. Whoever doesn't is told why, and stays where they are. `arrival` is where a
 * door leads.
 */
export async function getsInto(
  room: RoomRecord | undefined,
  page: Needs & Pick<Page, 'dialogs' | 'text'>,
  arrival?: Arrival,
): Promise<boolean> {
  const why = room ? await whyNotInto(room, page, arrival) : 'missing';
  if (why) await tellKeptOut(why, page);
  return !why;
}

export async function tellKeptOut(
  why: KeptOut,
  { dialogs, text }: Pick<Page, 'dialogs' | 'text'>,
): Promise<void> {
  const words = KEPT_OUT[why];
  await dialogs.ask({ title: text(words.title), text: text(words.text) });
}

async function whyNotInto(
  room: RoomRecord,
  page: Needs,
  arrival = arrivalIn(room, page.state.instagramUser ?? {}),
): Promise<KeptOut | undefined> {
  const [grounds, others] = await Promise.all([
    groundsAround(room, page.backend),
    countOthers(room, page, arrival),
  ]);
  return whyKeptOutOf(room, grounds, page.state, others);
}

/** What is known decides: rights that are not known yet may still let the user in. They come up to every locked door. */
export function whyKeptOutOf(
  room: RoomRecord,
  grounds: Omit<Grounds, 'room'>,
  { instagramUser: person, userEventContainer: bag }: Needs['state'],
  others?: number,
): KeptOut | undefined {
  const runsIt = runsRoom(person, { ...grounds, room }, bag);
  return whyKeptOut({ person, room, grounds, runsIt, passesLock: true, others });
}

/** How many others are where the user would stand. What can't be counted keeps nobody out. */
export async function countOthers(
  room: RoomRecord,
  { backend, state }: Needs,
  { place, space }: Arrival,
): Promise<number> {
  if (!isFull(room, Infinity)) return 0;
  try {
    const all = await backend.records.count(documents.positions(room.id));
    // Only where they would fill it, it is looked at who of them is still there, and in which part.
    if (!isFull(room, all)) return all;
    const part = room.spaceSpec ? cellAt(room.spaceSpec, place) : space;
    return await countPeople(backend, room.id, part, state.instagramUser?.uid);
  } catch (error) {
    console.warn('The people in a room were not counted.', error);
    return 0;
  }
}
