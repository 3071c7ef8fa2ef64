import { isDeepStrictEqual } from 'node:util';
import { GROUND_REACH } from '../../../src/game/ground';
import type { ParamOf, TriggerMap } from '../../../src/model/actions';
import type { Point3 } from '../../../src/model/geometry';
import { worldOf } from '../../../src/model/rights';
import { hasSpace, type RoomRecord } from '../../../src/model/room';
import type { SpaceId } from '../../../src/model/same-space';
import { pointOf, type StoredPoint } from '../../../src/model/spacial';
import type { Fields } from '../../contracts';
import { idIn, type Write } from './family';

/** By which of their actions people take fixed things: their owner lets everybody. */
const TAKEN = ['movable', 'containable', 'equipable'];

const grabsOf = ({ triggers }: Fields) => {
  const { onGrab } = (triggers ?? {}) as TriggerMap;
  return Array.isArray(onGrab) ? onGrab.filter(Boolean) : [];
};

/** Whether anybody there may take a thing into the hand: it is loose, or made to be taken. Nobody carries people about. */
export const isTakeable = (thing: Fields): boolean =>
  thing.kind !== 'npc' && (!thing.static || grabsOf(thing).some(({ kind }) => TAKEN.includes(kind)));

export const isWearable = (thing: Fields): boolean => grabsOf(thing).some(({ kind }) => kind === 'equipable');

/** Levers and other fixed things that their owner lets everybody move. */
export const isHandled = (thing: Fields): boolean => grabsOf(thing).some(({ kind }) => kind === 'movable');

/** A lever or wheel stays where it is mounted, however often it is turned. */
const isMounted = (thing: Fields): boolean =>
  Boolean(thing.static) && !grabsOf(thing).some(({ kind, param }) => kind === 'movable' && !turns(param));

const turns = (param: unknown) => Boolean((param as ParamOf<'movable'> | undefined)?.staticRotate);

/** In metres or tiles: a turn leaves its middle not quite where it was. */
const NEARLY = 0.1;

function isMoved({ position: from }: Fields, { position: to }: Fields): boolean {
  const [a, b] = [from, to].map((point) => pointOf(point as StoredPoint)) as [Point3, Point3];
  return Math.hypot(a.x - b.x, a.y - b.y, a.z - b.z) > NEARLY;
}

/** No ground reaches further, and what lies deep below is under it. */
export const isWithin = (thing: Fields): boolean =>
  Object.values(pointOf(thing.position as StoredPoint | undefined)).every(
    (value) => Math.abs(value) <= GROUND_REACH,
  );

/** Whether the points that are written hold nothing but numbers: others are read as if they weren't there. */
function areDrawn({ changed, written }: Write): boolean {
  const points = ['position', 'rotation', 'scale'].filter((name) => changed.includes(name));
  const stored = points.length ? (written?.() ?? {}) : {};
  return points.every((name) => Object.values(stored[name] ?? {}).every(Number.isFinite));
}

/**
 * Whether people find a thing again that somebody has moved who is only a visitor: it is in a space of this room, lies as
 * things can lie, and says of no other place that it belongs there. Both are in the form of today.
 */
export function isFindable(request: Write, was: Fields, is: Fields): boolean {
  const { at, lookUp } = request;
  const isNew = (name: string) => !isDeepStrictEqual(is[name], was[name]);
  if (!areDrawn(request) || (isNew('position') && !isWithin(is))) return false;
  if (isMounted(was) && isMoved(was, is)) return false;
  if (isNew('location') && is.location !== 'ground') return false;
  if (isNew('room') && !['', at.room].includes(idIn(is, 'room'))) return false;
  if (!isNew('space') && !isNew('event')) return true;
  const room = lookUp(`rooms/${at.room}`) ?? {};
  return (!isNew('event') || worldOf(is) === worldOf(room)) && (!isNew('space') || isSpace(is.space, room));
}

/** Without a name it is where everybody comes in. */
const isSpace = (space: unknown, room: Fields): boolean =>
  space === '' ||
  (['string', 'number'].includes(typeof space) && hasSpace(room as Partial<RoomRecord>, space as SpaceId));
