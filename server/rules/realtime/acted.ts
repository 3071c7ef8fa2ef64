import { sharedAction } from '../../../src/model/actions/shared';
import type { TriggerMap } from '../../../src/model/actions';
import { attends, takesPart } from '../presence';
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
      : access.way.length === 3 && takesPart(access, access.way[0]!) && isOneMore(access) && isAction(access),
};

function isAlone(access: WriteAccess): boolean {
  const { way, caller, read } = access;
  const people = read(['attendance', way[0]!]);
  if (!isRecord(people)) return true;
  return !Object.keys(people).some((uid) => uid !== caller.uid && attends(access, uid, way[0]!));
}

function isOneMore({ value, caller }: WriteAccess): boolean {
  if (!isRecord(value) || value.uid !== caller.uid) return false;
  return JSON.stringify([value.n, value.t]) === '[{".sv":{"increment":1}},{".sv":"timestamp"}]';
}

function isAction({ way: [room, thing, action], lookUp }: WriteAccess): boolean {
  const stored = lookUp(`roomObjects/${room}/itens/${thing}`);
  return sharedAction(stored?.triggers as TriggerMap | undefined, action!) !== undefined;
}
