import { sharedAction } from '../../../src/model/actions/shared';
import type { TriggerMap } from '../../../src/model/actions';
import { everyone, isRecord, type Family, type WriteAccess } from './family';

/**
 * `[room, thing, action]`: what things have been made to do. Whoever is in the room counts one more, for an action that
 * the stored thing has. Who finds the room empty begins anew.
 */
export const acted: Family = {
  read: everyone,
  largest: 300,
  write: (access) =>
    access.way.length === 1
      ? access.value === null && isAlone(access)
      : access.way.length === 3 && isHere(access) && isOneMore(access) && isAction(access),
};

const pagesOf = (people: unknown, uid: string) => (isRecord(people) ? people[uid] : undefined);
const isOpen = (pages: unknown) => isRecord(pages) && Object.values(pages).includes(true);

const isHere = ({ way, caller, read }: WriteAccess) => isOpen(read(['attendance', way[0]!, caller.uid]));

function isAlone({ way, caller, read }: WriteAccess): boolean {
  const people = read(['attendance', way[0]!]);
  if (!isRecord(people)) return true;
  return !Object.keys(people).some((uid) => uid !== caller.uid && isOpen(pagesOf(people, uid)));
}

function isOneMore({ value, caller }: WriteAccess): boolean {
  if (!isRecord(value) || value.uid !== caller.uid) return false;
  return JSON.stringify([value.n, value.t]) === '[{".sv":{"increment":1}},{".sv":"timestamp"}]';
}

function isAction({ way: [room, thing, action], lookUp }: WriteAccess): boolean {
  const stored = lookUp(`roomObjects/${room}/itens/${thing}`);
  return sharedAction(stored?.triggers as TriggerMap | undefined, action!) !== undefined;
}
