import { BODY_PLACES } from '../../../src/model/in-hand';
import { ownsItem } from '../../../src/model/rights';
import type { Fields } from '../../contracts';
import { isTakeable, isWearable } from '../documents/placing';
import { editsRoomAt, runsRoomAt } from '../documents/roles';
import { attends, takesPart } from '../presence';
import { everyone, isRecord, textAt, type Family, type Record, type WriteAccess } from './family';
import { waits } from './left-in-hand';

const NUMBERS = ['x', 'y', 'z', 'rx', 'ry', 'rz'];
/** Times its own size. */
const LARGEST = 20;
/** People have two hands, as many things in the belt, and hat and glasses on one head. */
const AT_ONE_PLACE = 2;

/**
 * `[room, thing]`: of two who reach for a thing the first has it until they let go. What somebody held whose last page
 * has closed is free, and whoever looks after the room takes it out of any hand.
 */
export const inHand: Family = {
  read: everyone,
  largest: 1000,
  tied: { place: ['{room}', '{thing}'], end: null },
  write: (access) =>
    access.way.length === 2 && isFree(access) && isOwnHold(access) && mayHold(access) && !waits(access),
  alone: (access) => access.way.length === 2 && isFree(access) && isOwnHold(access) && !waits(access),
};

function isFree(access: WriteAccess): boolean {
  const holder = textAt(access.stored, 'uid');
  const room = access.way[0]!;
  if (holder === undefined || holder === access.caller.uid) return true;
  return !attends(access, holder, room) || runsRoomAt(access, room);
}

function isOwnHold(access: WriteAccess): boolean {
  const { value, caller, way } = access;
  if (value === null) return true;
  return (
    attends(access, caller.uid, way[0]!) &&
    isRecord(value) &&
    value.uid === caller.uid &&
    NUMBERS.every((name) => Number.isFinite(value[name])) &&
    (value.size === undefined || (Number(value.size) > 0 && Number(value.size) <= LARGEST)) &&
    ['string', 'number'].includes(typeof value.space) &&
    (value.grip === undefined || isGrip(value.grip))
  );
}

const mayHold = (access: WriteAccess): boolean =>
  access.value === null ||
  (takesPart(access, access.way[0]!) && isRecord(access.value) && mayTake(access, access.value));

/** Whoever edits the room moves all that stands there. Others take what is loose, and no more than they can carry. */
function mayTake(access: WriteAccess, held: Record): boolean {
  const { way, caller } = access;
  const thing = thingAt(access);
  if (!thing) return false;
  if (ownsItem(caller, thing) || editsRoomAt(access, way[0]!)) return true;
  const place = placeOf(held);
  const isCarried = ['', 'hand'].includes(place);
  return isTakeable(thing) && (isCarried || isWearable(thing)) && othersAt(access, place) < AT_ONE_PLACE;
}

function thingAt({ way: [room, item], lookUp }: WriteAccess): Fields | undefined {
  const thing = lookUp(`roomObjects/${room}/itens/${item}`);
  if (thing) return thing;
  // Older decorations stand in the room's own record.
  const { roomObjects } = lookUp(`rooms/${room}`) ?? {};
  return (Array.isArray(roomObjects) ? (roomObjects as Fields[]) : []).find(
    (one) => one && textAt(one, 'objectId') === item,
  );
}

/** The part of the body on which it is; empty for what the hand only moves. */
const placeOf = (held: unknown): string => (textAt(held, 'grip.at') ?? '').replace('grip', 'hand');

/** How much else the caller has there. */
function othersAt({ way: [room, item], caller, read }: WriteAccess, place: string): number {
  const things = read(['inHand', room!]);
  return Object.entries(isRecord(things) ? things : {}).filter(
    ([other, held]) => other !== item && textAt(held, 'uid') === caller.uid && placeOf(held) === place,
  ).length;
}

const isGrip = (grip: unknown) =>
  isRecord(grip) &&
  BODY_PLACES.some((place) => place === grip.at) &&
  NUMBERS.every((name) => Number.isFinite(grip[name])) &&
  Number(grip.size) >= 0 &&
  Number(grip.size) <= LARGEST;
